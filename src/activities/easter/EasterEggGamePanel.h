#pragma once

#include "activities/common/ActivityWindow.h"
#include "activities/easter/EasterEggFlags.h"
#include "activities/easter/EggPicture.h"
#include "activities/easter/MySliderScrollRect.h"
#include "activities/easter/SelectionCtrl.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Window in which the player decorates an egg of the Easter event. It is opened with the index of the scene,
// 0 to 3. Each change is saved at once.
class EasterEggGamePanel : public ActivityWindow {
public:
  int GetSceneIndex() const { return m_sceneIndex; }
  void ResetGame();  // removes all decorations from the egg

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;

protected:
  void OnClickBack() override;

private:
  EasterGameRecord& GetRecord() const;
  void Adapt();
  void ShowRows(bool animated);
  void OnSelectClick(SelectType type, int index);
  void OnTouchPlaced();
  void OnTouchLocked(int id) { WatchAdToUnlockDecorator(SelectType::Sticker, id); }
  void WatchAdToUnlockDecorator(SelectType type, int index);
  void OnRemoveAdListChange();
  void OnRecordChanged();
  void OnClickReset();
  void OnClickShare();

  int m_sceneIndex = 0;
  int m_lastColor = -1;  // index of the colour that was touched last, or -1
  Ref<LocalizationAgent> m_title;
  Ref<SceneObject> m_btn_reset, m_btn_share;
  Ref<SceneObject> m_game, m_hand, m_obj_effect;
  Ref<EggPicture> m_picture;
  Ref<EasterEggFlags> m_flags;
  Ref<SelectionCtrl> m_selectionCtrl_color, m_selectionCtrl_emoji, m_selectionCtrl_pattern;
  Ref<MySliderScrollRect> m_mssr;

  REFLECT_FIELDS_FROM(EasterEggGamePanel, ActivityWindow, m_title, m_btn_reset, m_btn_share, m_game, m_hand,
                      m_obj_effect, m_picture, m_flags, m_selectionCtrl_color, m_selectionCtrl_emoji,
                      m_selectionCtrl_pattern, m_mssr)
};

}  // namespace vessa
