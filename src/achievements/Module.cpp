#include "achievements/AchievementDetailItem.h"
#include "achievements/AchievementItem.h"
#include "achievements/AchievementRewardDataProxy.h"
#include "achievements/Panel_AchievementDetailView.h"
#include "achievements/Panel_AchievementTipView.h"
#include "achievements/Panel_AchievementView.h"
#include "achievements/RenderAchievementComp.h"
#include "analytics/ReportedState.h"
#include "app/Entrances.h"
#include "data/DataHelper.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace AchievementUIDataHelper;

static void AddEntrance()
{
  Entrance badges;
  badges.templateName = "AchievementEntrance";
  badges.order = 11;
  badges.tabs = {GameMainPanelType::Mine};
  badges.open = &Panel_AchievementView::ShowWindow;
  badges.getBadge = &GetCountAchievementRewardCanGather;
  Entrances::Add(badges);
}

void RegisterAchievements()
{
  DataSets<LocalData>::Fill<AchievementRewardDataProxy>(LocalData::AchievementReward);
  Templates::Register<AchievementDetailItem>();
  Templates::Register<AchievementIconComp>();
  Templates::Register<AchievementItem>();
  Templates::Register<AchievementTitleComp>();
  Templates::Register<RenderAchievementComp>();
  UIManager::RegisterWindow<Panel_AchievementDetailView>();
  UIManager::RegisterWindow<Panel_AchievementTipView>();
  UIManager::RegisterWindow<Panel_AchievementView>();
  DataHelper::AddAchievementFinishCount.Fill([](int count, AchievementRewardType type, int picClassId) {
    if (AchievementRewardDataProxy* const achievements = AchievementRewardDataProxy::Get())
      achievements->AddFinishCount(count, type, picClassId);
  });
  DataHelper::DeleteAchievements.Fill([] {
    if (AchievementRewardDataProxy* const achievements = AchievementRewardDataProxy::Get())
      achievements->DeleteData();
  });
  ReportedState::GetAchievementCount.Fill([] { return GetTotalAchievementRewardStatus().first; });
  ScreenOpeners::HasAchievementReward.Fill([] { return GetCountAchievementRewardCanGather() > 0; });
  AddEntrance();
  Panel_AchievementTipView::ListenForBadges();
}

}  // namespace vessa
