#include <gtest/gtest.h>

#include <algorithm>

#include "activities/dig/DigKinds.h"
#include "app/Modules.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "framework/time/TimeManager.h"

using namespace vessa;
using namespace vessa::dig;

namespace {

// Creates a game with the settings and boards that are shipped to players.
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

// Returns the block that a sensible player breaks next: one beside the visible part of a thing, otherwise a
// random one.
MyVector2Int ChooseBlock(const DigGame& game)
{
  const DigBoard& board = game.GetBoard();
  std::vector<MyVector2Int> blocks, likely;
  for (int x = 0; x < board.size.x; ++x) {
    for (int y = 0; y < board.size.y; ++y) {
      if (board.Has({x, y}) && !game.IsBroken({x, y}))
        blocks.push_back({x, y});
    }
  }
  for (const DigThing& thing : board.things) {
    if (game.IsFound(thing))
      continue;
    for (const MyVector2Int cell : thing.cells) {
      const auto isBeside = [cell](MyVector2Int block) {
        return std::abs(block.x - cell.x) + std::abs(block.y - cell.y) == 1;
      };
      if (game.IsBroken(cell))
        std::ranges::copy_if(blocks, std::back_inserter(likely), isBeside);
    }
  }
  const auto& choice = likely.empty() ? blocks : likely;
  return choice[Random::Range(0, int(choice.size()))];
}

void Dig(DigGame& game)
{
  while (game.GetSave().token > 0 && !game.IsOver())
    game.UseToken(ChooseBlock(game));
}

void TakeFreeTokens(DigGame& game)
{
  const TokenTask task = game.GetTokenTasks().front();
  if (task.getState().look == TokenTask::Look::Claim)
    task.act(nullptr, [] {});
}

// Plays 100 games with the given number of finished pictures a day. Returns how many of the games are
// completed from firstDay to lastDay.
template <class Make>
int CountDone(int pictures, int firstDay, int lastDay, Make make)
{
  // An application without a saved player. Loading one would take most of the time.
  const Application app;
  RegisterModules();
  Random::Seed(7);
  std::vector<decltype(make())> all;
  for (int i = 0; i < 100; ++i)
    all.push_back(make());
  const auto countDone = [&] {
    return int(std::ranges::count_if(all, [](const auto& game) { return game->IsPastLast(); }));
  };
  int early = 0;
  for (int day = 1; day <= lastDay; ++day) {
    for (const auto& game : all) {
      TakeFreeTokens(*game);
      for (int i = 0; i < pictures; ++i)
        game->OnPictureFinished();
      Dig(*game);
    }
    if (day == firstDay - 1)
      early = countDone();
    TimeManager::Instance()->AddDateCount(1);
  }
  return countDone() - early;
}

}  // namespace

// One picture a day is usually enough to finish the event, even for players who ignore the shapes of the
// things. Players who finish three pictures a day must still need several days for it.
TEST(DigGame, TakesSeveralDaysButCanBeFinished)
{
  EXPECT_GE(CountDone(1, 12, 14, &MakeTreasure), 67);
  EXPECT_GE(CountDone(1, 12, 14, &MakeGarden), 80);
  EXPECT_GE(CountDone(3, 5, 12, &MakeTreasure), 95);
  EXPECT_GE(CountDone(3, 4, 12, &MakeGarden), 95);
}
