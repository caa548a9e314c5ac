#include <gtest/gtest.h>

#include <algorithm>

#include "activities/dig/DigKinds.h"
#include "app/Modules.h"
#include "engine/Random.h"
#include "engine/Resources.h"
#include "framework/TimeManager.h"

using namespace vessa;
using namespace vessa::dig;

namespace {

// A game with the boards and settings that players get.
template <class Game>
std::unique_ptr<Game> MakeGame(CommonActivityType type, const std::string& kind, const std::string& table)
{
  auto game = std::make_unique<Game>();
  game->type = type;
  game->startDt = TimeManager::Instance()->GetDate();
  EXPECT_TRUE(game->ReadSettings(Resources::ReadBytes("sample/activities/" + kind + ".json").value()));
  EXPECT_TRUE(
      game->MergeGameConfig(Resources::ReadBytes("packages/" + kind + "/tables/" + table + ".json").value()));
  game->save.Reset(1);
  return game;
}

auto MakeTreasure()
{
  return MakeGame<DigActivityMemoryData>(CommonActivityType::dig, "dig", "BreakBlockConfigData");
}

auto MakeGarden()
{
  return MakeGame<ActivityMemoryData_SeasonDig>(CommonActivityType::season_dig, "season_dig",
                                                "SeasonBreakBlockConfigData");
}

// Breaks blocks by chance until there is no token, or no board.
void DigAtRandom(DigGame& game)
{
  while (game.GetSave().token > 0 && !game.IsOver()) {
    const MyVector2Int size = game.GetBoard().size;
    game.UseToken({Random::Range(0, size.x), Random::Range(0, size.y)});
  }
}

void TakeFreeTokens(DigGame& game)
{
  const TokenTask task = game.GetTokenTasks().front();
  if (task.getState().look == TokenTask::Look::Claim)
    task.act(nullptr, [] {});
}

// In how many of these games something happens between two days, each with two pictures.
template <class Make, class Has>
int CountGames(int games, int firstDay, int lastDay, Make make, Has has)
{
  const Application app;  // without the player's files, which would take most of the time
  RegisterModules();
  Random::Seed(7);
  std::vector<decltype(make())> all;
  for (int i = 0; i < games; ++i)
    all.push_back(make());
  int early = 0;
  for (int day = 1; day <= lastDay; ++day) {
    for (const auto& game : all) {
      TakeFreeTokens(*game);
      game->OnPictureFinished();
      game->OnPictureFinished();
      DigAtRandom(*game);
    }
    if (day == firstDay - 1)
      early = int(std::ranges::count_if(all, has));
    TimeManager::Instance()->AddDateCount(1);
  }
  return int(std::ranges::count_if(all, has)) - early;
}

}  // namespace

TEST(Dig, CanBeFinishedButNotInADay)
{
  constexpr int games = 1000;
  EXPECT_GE(CountGames(games, 10, 13, &MakeTreasure, [](const auto& game) { return game->IsOver(); }),
            games * 95 / 100);
  EXPECT_GE(CountGames(games, 8, 14, &MakeGarden, [](const auto& game) { return game->IsPastLast(); }),
            games * 95 / 100);
}
