#include <gtest/gtest.h>

#include "activities/common/CommonActivityDataProxy.h"
#include "activities/dig/DigKinds.h"
#include "data/BonusPictures.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "framework/ScreenOpeners.h"
#include "tests/data/FullDisk.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using namespace vessa::dig;

namespace {

// The rewards contain no video tokens. A player with tokens would pay with one instead of watching a video.
constexpr char settings[] = R"({"ad_token": 3, "ad_limit": 1000000, "list_reward": [
  {"cnt_hint": 1}, {"cnt_bucket": 1}, {"pic_id": "picnic-hill"}, {"cnt_hint": 2}, {"cnt_bucket": 3},
  {"pic_id": "toy-attic"}, {"cnt_hint": 1, "cnt_bucket": 1}, {"cnt_hint": 1}, {"pic_id": "cake-shop"},
  {"cnt_hint": 4}, {"cnt_bucket": 2}, {"pic_id": "treasure-cabinet", "cnt_hint": 3, "cnt_bucket": 2}]})";

struct Game : DigActivityMemoryData {
  Game()
  {
    type = CommonActivityType::dig;
    startDt = DataHelper::GetDate().AddDays(-1);
    endDt = startDt.AddDays(14);
    isOpen = true;
    EXPECT_TRUE(ReadSettings(settings));
    EXPECT_TRUE(
        MergeGameConfig(Resources::ReadBytes("packages/dig/tables/BreakBlockConfigData.json").value()));
    save = FromJsonValue(CommonActivityDataProxy::Get()->GetSaveData()["digSaveData"]);
    if (save.activity_id == 0)
      save.Reset(1);
  }
  // Returns the first unbroken block, row by row. With this fixed order, finishing a board always takes the
  // same number of blocks.
  MyVector2Int GetNextCell() const
  {
    MyVector2Int cell;
    while (IsBroken(cell))
      cell = cell.x + 1 < GetBoard().size.x ? MyVector2Int{cell.x + 1, cell.y} : MyVector2Int{0, cell.y + 1};
    return cell;
  }
};

void Start()
{
  RewardDays::Start(60);
  ScreenOpeners::PlayVideo.Replace([](const ScreenOpeners::VideoRequest& request) {
    request.onWatched();
    request.onEnd(true);
  });
}

// Returns how many blocks must be broken to finish all boards before the given one, if they are broken in the
// order of GetNextCell().
int CountBlocks(int level)
{
  Game game;
  game.save.Reset(1);
  game.save.curLevelIndex = 0;
  int blocks = 0;
  for (; game.GetLevel() < level; ++blocks) {
    std::vector<DigThing> things = game.GetBoard().things;
    game.save.haveHitIndexV2.push_back(game.GetNextCell());
    if (std::ranges::all_of(things, [&](const DigThing& thing) { return game.IsFound(thing); })) {
      ++game.save.curLevelIndex;
      game.save.haveHitIndexV2.clear();
    }
  }
  return blocks;
}

}  // namespace

// The test kills the program at random moments. Each token must be either unused or have broken one block,
// and each finished board must have paid its reward once.
TEST(DigGame, LosesNoTokensAndPaysOnceDespiteCrashes)
{
  KillRuns runs({.times = 300, .longestSeconds = 1, .leastConfirmed = 1});
  runs.Play([](Application&, KillRuns::Child& child) {
    Start();
    const bool isOftenFull = MayFillTheDisk();
    Game game;
    while (!game.IsOver()) {
      if (game.save.token == 0) {
        const auto tasks = game.GetTokenTasks();
        const bool isFree = game.HasFreeTokens();
        tasks[isFree ? 0 : 2].act(&game, [] {});
        ASSERT_EQ(game.save.token, 3);
      }
      ASSERT_TRUE(game.UseToken(game.GetNextCell()));
      Files::WaitForAll();
      if (!isOftenFull)
        child.Confirm(child.Confirmed() + 1);
    }
    for (;;)
      Application::Current()->Step();
  });

  int hints = 3, buckets = 0, rounds = 0;
  runs.Check([&](Application&, int) {
    Start();
    Game game;
    const int broken = int(game.save.haveHitIndexV2.size());
    const int level = game.GetLevel();
    EXPECT_EQ(game.save.token + (game.IsOver() ? 0 : broken) + CountBlocks(level),
              3 + (game.HasFreeTokens() ? 0 : 3) + 3 * game.save.watchAdCountV2.y);
    int expectedHints = hints, expectedBuckets = buckets;
    for (int i = 0; i < int(game.GetBoards().size()); ++i) {
      const PromisedRewards& reward = game.GetBoards()[std::size_t(i)].reward;
      for (const AddPropInfo& prop : reward.props)
        (prop.type == PropType::Hint ? expectedHints : expectedBuckets) += i < level ? prop.count : 0;
      for (const std::string& picture : reward.pictures) {
        EXPECT_EQ(DataHelper::IsPicInBonusList(picture), i < level || rounds > 0) << picture;
        // two hints replace a picture that was already won in an earlier round
        expectedHints += i < level && rounds > 0 ? 2 : 0;
      }
    }
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), expectedHints) << level;
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), expectedBuckets) << level;
    if (!game.IsOver())
      return;
    hints = expectedHints;
    buckets = expectedBuckets;
    ++rounds;
    Files::DeleteFolder("Pets");  // deletes the saved activities, so that the next run starts a new round
  });
}
