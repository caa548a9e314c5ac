#include <algorithm>

#include "activities/cards/CardBoard.h"
#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/cards/FlipEntranceContent.h"
#include "activities/cards/Panel_ActivityMainView_SeasonFlip.h"
#include "activities/cards/Panel_ActvityFlipDetailView.h"
#include "activities/cards/Panel_CardView.h"
#include "activities/cards/Panel_NextRound_SeasonFlip.h"
#include "activities/common/ActivityKinds.h"
#include "analytics/ReportedState.h"
#include "app/Entrances.h"
#include "app/InnerLinkHelper.h"
#include "engine/scene/Templates.h"
#include "framework/Ask.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "framework/tools/ParseHelper.h"
#include "support/TimedGuides.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static std::optional<ReportedState::SeasonFlip> GetSeasonFlip()
{
  const auto* const game = ActivityKinds::Find<ActivityMemoryData_SeasonFlip>();
  if (!game)
    return {};
  const auto& cards = game->save.list_reward;
  const auto picture = std::ranges::find_if(cards, &LevelReward_SeasonFlip::IsPicture);
  return ReportedState::SeasonFlip{
      .chapterIndex = game->save.chapterIndex,
      .turnedCards = game->save.CountTurned(),
      .firstPicture = picture == cards.end() ? -1 : int(picture - cards.begin())};
}

static void RegisterSeasonFlip()
{
  UIManager::RegisterWindow<Panel_ActivityMainView_SeasonFlip>();
  UIManager::RegisterWindow<Panel_NextRound_SeasonFlip>();
  ActivityKinds::Add<ActivityMemoryData_SeasonFlip>({.type = CommonActivityType::season_flip,
                                                     .saveKey = "seasonFlipSaveData",
                                                     .window = "Panel_ActivityMainView_SeasonFlip",
                                                     .gardenEntrance = "SeasonFlip_EntranceContent",
                                                     .notice = "SeasonFlipNotice"});
  ReportedState::GetSeasonFlip.Fill(&GetSeasonFlip);
}

static std::shared_ptr<const FlipCardActivityData> GetFlipCards()
{
  return Ask(&FlipCardActivityProxy::GetRunningActivity);
}

static bool IsFlipLoginWaiting()
{
  const auto cards = GetFlipCards();
  const FlipCardTask* const login = cards ? cards->FindTask(FlipCardTaskTypeEnum::Login) : nullptr;
  return login && cards->tokenCount < 1 && login->taskState == FlipCardTaskState::FinishedWithoutClaim;
}

static void RegisterFlipCards()
{
  Templates::Register<FlipEntranceContent>();
  Templates::Register<FlipTaskBtn>();
  Templates::Register<FlipTokenText>();
  UIManager::RegisterWindow<Panel_ActvityFlipDetailView>();
  DataSets<ServerData>::Fill<FlipCardActivityProxy>(ServerData::FlipCardActivity);

  constexpr int order = 5;
  ListCards::Add({.templateName = "FlipEntranceContent",
                  .order = order,
                  .canShow = [] { return GetFlipCards() != nullptr; },
                  .open =
                      [] {
                        if (const auto cards = GetFlipCards())  // The event may have ended in this frame.
                          UIManager::Instance()->PrepareWindow<Panel_ActvityFlipDetailView>(
                              [id = cards->id] { Panel_ActvityFlipDetailView::Enter(id); });
                      },
                  .getBadge = [] { return GetFlipCards()->WaitsForPlayer() ? -1 : 0; }});
  InnerLinkHelper::Fill(BannerInnerGotoType::page_flip,
                        {.canOpen =
                             [](const std::string& id) {
                               const auto cards = GetFlipCards();
                               return cards && cards->id == ParseHelper::TryParseInt(id, -1);
                             },
                         .open = [](const std::string& id, InnerLinkSourceType) -> BaseWindow* {
                           return Panel_ActvityFlipDetailView::Enter(ParseHelper::TryParseInt(id, -1));
                         }});
  ScreenOpeners::ShowFlipCard.Fill([](int activityId) -> IPictureWindowAgent* {
    return Panel_ActvityFlipDetailView::ComeBack(activityId);
  });
  ScreenOpeners::GetClickPaintRecord.Fill(
      [](const std::string& picName) { return Ask(&FlipCardActivityProxy::GetClickPaintRecord, picName); });
  ScreenOpeners::SaveClickPaintRecords.Fill([] {
    if (FlipCardActivityProxy* const proxy = FlipCardActivityProxy::Get())
      proxy->WriteToFile();
  });
  ScreenOpeners::IsLoginTaskWaiting.Fill(&IsFlipLoginWaiting);
}

void RegisterCards()
{
  Templates::Register<CardBoard>();
  Templates::Register<PlayingCard>();
  UIManager::RegisterWindow<Panel_CardView>();
  RegisterFlipCards();
  RegisterSeasonFlip();
}

}  // namespace vessa
