#pragma once

#include <optional>
#include <string>

#include "activities/cards/CardBoard.h"
#include "activities/cards/FlipCardRecords.h"
#include "activities/cards/FlipTaskBtn.h"
#include "activities/cards/FlipTokenText.h"
#include "activities/common/ActivityWindow.h"
#include "framework/events/Opening.h"
#include "framework/events/Rewards.h"

namespace vessa {

// Window of the flip card event: the cards around their gift, the tasks that earn tokens, and the prize once
// it is won. If the event ends while the window is open, the window stays open.
class Panel_ActvityFlipDetailView : public ActivityWindow, public IPictureWindowAgent {
public:
  // Enter() opens the window from an entrance, ComeBack() after painting. They return null if the event
  // doesn't exist or its package isn't loaded.
  static Panel_ActvityFlipDetailView* Enter(int activityId) { return ShowView(activityId, true, true); }
  static Panel_ActvityFlipDetailView* ComeBack(int activityId) { return ShowView(activityId, false, false); }
  // If locationTag is true, the tab is chosen by the state of the event; otherwise the tab that was last open
  // is shown.
  static Panel_ActvityFlipDetailView* ShowView(int activityId, bool playAnimation, bool locationTag);

  SceneObject* GetPictureRectTransform(const std::string& picName) override;
  PicPaintStatusComp* GetPicturePPSC(const std::string&) override { return nullptr; }
  PicViewType GetPicViewType() const override { return PicViewType::FlipActivity; }

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;

private:
  void OnClickBack() override;
  void Refresh();
  void RefreshCards();
  void RefreshTasks();
  void SelectTag(FlipTagType type);

  void OnTouchCard(int index);
  void TurnCard(int index);
  void OnTouchPrize();
  void OpenPicture(const PlayingCard& card);
  void ShowGift();
  void SwitchMusic();

  std::shared_ptr<const FlipCardActivityData> m_activity;
  Ref<LocalizationAgent> m_titleTxt;
  Ref<SceneObject> m_soundBtn, m_openObj, m_closeObj;
  Ref<SceneObject> m_flipTag, m_taskTag, m_rewardTag, m_taskRedObj;
  Ref<SceneObject> m_picListInfoPanel, m_taskListPanel, m_rewardInfoPanel;
  Ref<CardBoard> m_picListComp;
  Ref<SceneObject> m_mat, m_rewardInfoComp, m_txtPanel, m_progress_panel, m_progress_rect, m_obj_finished;
  Ref<Text> m_progress_txt;
  Ref<PlayingCard> m_prize;
  int m_newCard = -1;  // index of the card that was turned last since the window opened, or -1

  REFLECT_FIELDS_FROM(Panel_ActvityFlipDetailView, ActivityWindow, m_titleTxt, m_soundBtn, m_openObj,
                      m_closeObj, m_flipTag, m_taskTag, m_rewardTag, m_taskRedObj, m_picListInfoPanel,
                      m_taskListPanel, m_rewardInfoPanel, m_picListComp, m_mat, m_rewardInfoComp, m_txtPanel,
                      m_progress_panel, m_progress_rect, m_obj_finished, m_progress_txt, m_prize)
};

}  // namespace vessa
