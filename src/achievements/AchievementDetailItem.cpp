#include "achievements/AchievementDetailItem.h"

#include "achievements/Panel_AchievementDetailView.h"
#include "achievements/Panel_AchievementView.h"
#include "analytics/ToolEvents.h"
#include "engine/base/Format.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_V_Achievement;
using enum AchievementRewardStatus;
using enum AchievementRewardType;

void AchievementDetailItem::OnInit()
{
  PageViewItem::OnInit();
  Subscribe(m_btn->onClick, &AchievementDetailItem::OnClick);
}

void AchievementDetailItem::OnRefresh()
{
  const auto& key = std::any_cast<const AchievementKeyData&>(GetMyData());
  const AchievementInfo& info = *DataHelper::GetAchievementInfo(key.type, key.picClassId);
  m_uiData = AchievementUIDataHelper::GetAchievementUIData(info, info.rewardInfoList.at(key.rewardId));
  m_iconComp->Show(m_uiData);
  m_light->SetActive(m_uiData.status == NoGet);
  m_title->SetText(m_uiData.title);
  m_desTxt->SetText(m_uiData.content);
  m_time->GetObject().SetActive(!m_uiData.date.empty());
  m_time->SetText(m_uiData.date);

  m_progress->SetActive(m_uiData.status == UnFinish);
  const int done = std::min(m_uiData.curFinishCount, m_uiData.needFinishCount);
  m_bar->SetFillAmount(float(done) / m_uiData.needFinishCount);
  m_progressTxt->SetText(Format("{0}/{1}", done, m_uiData.needFinishCount));

  m_propPanel->SetActive(m_uiData.status != Get);
  m_hintIcon->SetActive(m_uiData.propType == PropType::Hint);
  m_tokenIcon->SetActive(m_uiData.propType == PropType::VideoToken);
  m_iconNum->SetText(Format("×{0}", m_uiData.propNum));
  m_btnTxt->SetText(m_uiData.status == NoGet ? "Claim Reward"
                    : m_uiData.status == Get ? "Share"
                                             : "Color to obtain");
}

SceneObject* AchievementDetailItem::GetRewardIcon(PropType type) const
{
  return type == PropType::Hint ? m_hintIcon.Get() : m_tokenIcon.Get();
}

void AchievementDetailItem::OnClick()
{
  const std::string name = m_uiData.GetStatisticsTypeStr();
  if (m_uiData.status == NoGet) {
    Send_V_Achievement(Action_V_Achievement::click_reward, name);
    DataHelper::GatherAchievementReward(m_uiData.type, m_uiData.picClassId, m_uiData.rewardId);
  } else if (m_uiData.status == Get) {
    Send_V_Achievement(Action_V_Achievement::click_share, name);
    Share();
  } else {
    Send_V_Achievement(Action_V_Achievement::click_color, name);
    ShowPictures();
  }
}

void AchievementDetailItem::Share()
{
  if (!m_iconComp->IsLoadFinish()) {
    m_iconComp->TryAgain();
    return Panel_CommonTipView::CheckToShowView("Picture will be ready soon");
  }
  ScreenOpeners::ShareCard(
      this,
      {.templateName = "ui/AchievementCard", .fileName = m_uiData.GetStatisticsTypeStr(), .data = m_uiData},
      nullptr);
}

// Opens the list with the pictures that count for this achievement.
void AchievementDetailItem::ShowPictures() const
{
  const AchievementRewardType type = m_uiData.type;
  const int classId =
      type == FinishOnePackFeaturePicture ? AppConst::kPicClassId_Feature : m_uiData.picClassId;
  UIManager::Instance()->HideWindow<Panel_AchievementView>(false);
  UIManager::Instance()->HideWindow<Panel_AchievementDetailView>(false);
  if (type == FinishDailyPicture || type == Finish365DailyPicture)
    return UIBridge::onRequestPageChange.Raise({GameMainPanelType::Daily});
  UIBridge::onRequestPageChange.Raise({GameMainPanelType::Gallery});
  ScreenOpeners::ChangeGalleryClass(classId, true);
}

}  // namespace vessa
