#include <algorithm>

#include "activities/cards/CardBoard.h"
#include "activities/cards/Panel_ActivityMainView_SeasonFlip.h"
#include "activities/cards/Panel_CardView.h"
#include "activities/cards/Panel_NextRound_SeasonFlip.h"
#include "activities/common/ActivityKinds.h"
#include "analytics/ReportedState.h"
#include "engine/Templates.h"
#include "ui/UIManager.h"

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

void RegisterCards()
{
  Templates::Register<CardBoard>();
  Templates::Register<PlayingCard>();
  UIManager::RegisterWindow<Panel_CardView>();
  RegisterSeasonFlip();
}

}  // namespace vessa
