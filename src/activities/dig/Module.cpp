#include "activities/common/ActivityKinds.h"
#include "activities/dig/DigKinds.h"
#include "activities/dig/DigWindow.h"
#include "analytics/ReportedState.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static std::optional<ReportedState::SeasonDig> GetSeasonDig()
{
  const auto* const game = ActivityKinds::Find<dig::ActivityMemoryData_SeasonDig>();
  if (!game)
    return {};
  return ReportedState::SeasonDig{.tokens = game->save.token, .levelIndex = game->save.levelIndex};
}

void RegisterDig()
{
  Templates::Register<dig::BlockItem>();
  Templates::Register<dig::BlockMainComp>();
  Templates::Register<dig::OrderListComp>();
  Templates::Register<dig::OrderListItemComp>();
  Templates::Register<dig::OrderTargetListComp>();
  Templates::Register<dig::TargetListItem>();
  UIManager::RegisterWindow<Panel_ActivityMainView_BreakBlock>();
  UIManager::RegisterWindow<Panel_ActivityMainView_SeasonDig>();
  ActivityKinds::Add<dig::DigActivityMemoryData>({.type = CommonActivityType::dig,
                                                  .saveKey = "digSaveData",
                                                  .table = "BreakBlockConfigData",
                                                  .window = "Panel_ActivityMainView_BreakBlock",
                                                  .entrance = "BreakBlockEntrance",
                                                  .card = "BreakBlockCard"});
  ActivityKinds::Add<dig::ActivityMemoryData_SeasonDig>({.type = CommonActivityType::season_dig,
                                                         .saveKey = "seasonDigSaveData",
                                                         .table = "SeasonBreakBlockConfigData",
                                                         .window = "Panel_ActivityMainView_SeasonDig",
                                                         .gardenEntrance = "SeasonDig_EntranceContent",
                                                         .notice = "SeasonDigNotice"});
  ReportedState::GetSeasonDig.Fill(&GetSeasonDig);
  ScreenOpeners::HasActivityRedPoint.Fill(
      [] { return ActivityKinds::GetBadge(CommonActivityType::dig) != 0; });
}

}  // namespace vessa
