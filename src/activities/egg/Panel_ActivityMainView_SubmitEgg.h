#pragma once

#include "activities/common/ActivityWindow.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "activities/egg/EggLevels.h"
#include "activities/egg/ShownTotal.h"
#include "engine/animation/StatePlayer.h"
#include "engine/widgets/ScrollArea.h"
#include "framework/GameEvents.h"
#include "ui/screen/TweenSequenceMap.h"

namespace vessa {

// Window of the egg event: the nest that all players fill, and both lists of levels. Nest and levels show two
// displayed totals, which count up to the true totals. If the window is closed while they count, it opens
// with the true totals the next time.
class Panel_ActivityMainView_SubmitEgg : public ActivityWindow {
public:
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnUpdate() override;

private:
  void OnClickBack() override;
  void MakeLevels();
  void SetGoals();
  void Refresh();
  int CountReached() const;
  void RefreshNest(int global);
  int CountFinished() const;  // number of global levels that are finished by the displayed totals
  void Celebrate(int level);
  void Follow(float seconds);
  void OnDataChanged(const ActivityEventArgs::Data_Egg_DataChanged_& change);
  void OnSubmit();
  void FlyEggs(const SceneObject& from, const SceneObject& to, int count, std::function<void()> onLanded);
  void OnEarned(int gained);
  void OnTouchGlobalLevel(const std::string& id);
  void OnTouchUserLevel(const std::string& id);
  void ShowPresent(std::optional<PlayerRewards> present);
  void OfferEggs();
  void Tell(const std::string& key);
  void ShowGuide() const;

  // null if the event wasn't open when this window was shown; otherwise valid until the program ends
  EggActivityMemoryData* m_eggs = nullptr;
  Ref<StatePlayer> m_view;
  Ref<SceneObject> m_heap, m_reached, m_eft_finish, m_lastDay;
  Ref<Text> m_text_task, m_text_submit, m_text_not_submit;
  Ref<ScrollArea> m_scrollList;
  Ref<SceneObject> m_list_global, m_list_user, m_basket, m_loose, m_flights, m_btn_submit, m_btn_task;

  std::vector<Ref<EggGlobaLevelListItemComp>> m_globalItems;
  std::vector<Ref<EggUserLevelInfoComp>> m_userItems;
  ShownTotal m_global, m_user;
  int m_finished = 0;
  bool m_waitsForHandful = false;
  bool m_hasTold = false;  // whether this window has shown a toast, which must disappear with the window
  bool m_follows = false;  // whether the list is scrolling automatically to a level
  // number of eggs shown in the basket from the opening of Panel_GetTokens until the eggs earned there have
  // landed; no value: the true number is shown
  std::optional<int> m_basketCount;
  TweenSequenceMap m_handful;  // animations of flying eggs

  REFLECT_FIELDS_FROM(Panel_ActivityMainView_SubmitEgg, ActivityWindow, m_view, m_heap, m_reached,
                      m_eft_finish, m_lastDay, m_text_task, m_text_submit, m_text_not_submit, m_scrollList,
                      m_list_global, m_list_user, m_basket, m_loose, m_flights, m_btn_submit, m_btn_task)
};

}  // namespace vessa
