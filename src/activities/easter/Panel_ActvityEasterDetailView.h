#pragma once

#include "activities/common/ActivityWindow.h"
#include "activities/easter/EasterLevelItemComp.h"

namespace vessa {

// Main window of the Easter event: a house in which a window can be opened each day, with an egg to decorate
// behind it. A visit lasts until this window is closed, including the time in the egg game.
class Panel_ActvityEasterDetailView : public ActivityWindow {
public:
  enum class EnterType : std::int32_t { gallery, banner, billboard };
  static void ShowView(EnterType from);  // does nothing if the event isn't open

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnDestroyWindow() override;
  void OnUpdate() override;
  void OnClickButton(SceneObject& button) override;

protected:
  void OnCovered(bool isCovered) override;

private:
  EasterLevelItemComp& GetItem(int id) const;
  void RefreshLevel(int id);
  void RefreshGifts();
  float GetProgress() const;
  void RefreshChangedLevels();
  void OnTouchLevel(int id);
  void TryToUnlockLevel(int id);
  void DoWatchAd(int id);
  void CheckToShowGuide();
  void CheckToGetGiftReward();
  void OutActivity();

  Ref<SceneObject> m_levelPanelComp, m_giftPanelComp, m_progressRect;
  Ref<CountDownComp> m_time;
  // null if the event wasn't open when this window was shown; otherwise valid until the program ends
  EasterActivityData* m_data = nullptr;
  int m_playedLevel = 0;  // ID of the level whose egg was opened last
  bool m_isVisiting = false, m_isCovered = false, m_offersGift = false;
  int m_lastSecond = -1;
  Sequence m_progress;

  REFLECT_FIELDS_FROM(Panel_ActvityEasterDetailView, ActivityWindow, m_levelPanelComp, m_giftPanelComp,
                      m_progressRect, m_time)
};

}  // namespace vessa
