#include <cstdlib>

#include "app/Entrances.h"
#include "engine/kit/LastingFolder.h"
#include "tests/activities/NestPlayer.h"
#include "tests/ads/UseToken.h"

using namespace vessa;

namespace {

// Returns the row of the open Panel_GetTokens that offers a video for eggs.
const SceneObject& FindVideoRow(NestPlayer& player)
{
  return player.App().Find("Panel_GetTokens")->GetAllBelow<TokenTaskRow>().at(2)->GetObject();
}

void WatchVideo(NestPlayer& player)
{
  player.App().Tap(player.MiddleOf(*FindVideoRow(player).Find("todo")));
  if (DataHelper::GetPropCount(PropType::VideoToken) > 0)
    UseToken(player.App());
}

}  // namespace

// A player who finishes two pictures a day gets all rewards before the end. "./test full" plays all 14 days,
// otherwise 3.
TEST(EggEvent, CanBePlayedDayByDayToTheLastReward)
{
  const LastingFolder folder;
  const int days = std::getenv("FULL_TESTS") ? 14 : 3;
  const DateTime first(2026, 3, 9, 15, 0, 0);  // a day on which the event starts
  int own = 0, lastOwn = 0, lastWorld = 0;
  for (int day = 1; day <= days && !testing::Test::HasFailure(); ++day) {
    SCOPED_TRACE(day);
    NestPlayer player({.dataFolder = folder.path}, first.AddDays(day - 1));
    ASSERT_TRUE(player.GoHome());
    if (day == 1) {
      EXPECT_FALSE(Entrances::Find("SubmitEggEntrance"));
      player.FinishPicture(true);
    }
    ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("SubmitEggEntrance"); }));
    EggActivityMemoryData& eggs = player.Eggs();
    EXPECT_EQ(eggs.save.currentTokenInfo.userToken, own);
    if (day == 1)
      ButtonGuide::MarkSeen(Format("Guide_Activity_Egg_{0}", eggs.id));
    for (int i = day == 1 ? 1 : 0; i < 2; ++i)
      player.FinishPicture(false);
    player.Touch("SubmitEggEntrance");
    ASSERT_TRUE(player.WaitForWindow(player.GetWindowName()));
    player.Submit();
    player.TakePresents();
    player.ExpectTruth();
    EXPECT_EQ(eggs.GetBadge(), 0);
    own = eggs.save.currentTokenInfo.userToken;
    if (!lastOwn && eggs.IsGot(eggs.GetUserLevels().back()))
      lastOwn = day;
    if (!lastWorld && eggs.IsGot(eggs.GetGlobalLevels().back()))
      lastWorld = day;
  }
  if (days < 14)
    return;
  EXPECT_EQ(lastOwn, 8);
  EXPECT_EQ(lastWorld, 12);
}

// The daily limit of videos still applies after a restart. It is reset at midnight, even while the window is
// open.
TEST(EggEvent, ResetsTheDailyVideoLimitOnlyAtMidnight)
{
  const LastingFolder folder;
  const auto start = [&](DateTime time) {
    auto player = std::make_unique<NestPlayer>(PlayerOptions{.dataFolder = folder.path}, time);
    EXPECT_TRUE(player->GoHome());
    player->BeginEggs();
    player->Open();
    player->Touch(player->GetWindowName() + "/btn_task");
    return player;
  };
  auto player = start({2026, 3, 2, 23, 50, 0});
  for (int i = 0; i < 2; ++i) {
    const int before = player->Eggs().save.token;
    WatchVideo(*player);
    EXPECT_TRUE(player->WaitFor([&] { return player->Eggs().save.token > before; }, 60));
    EXPECT_EQ(player->Eggs().save.token, before + 3);
    player->Wait(2);
    player->ExpectTruth();
    player->Touch(player->GetWindowName() + "/btn_task");
    EXPECT_TRUE(FindVideoRow(*player).Find("wait")->IsActive());
    player->Wait(70);
  }
  player.reset();
  player = start({2026, 3, 2, 23, 57, 0});
  const EggTaskInfo& today = player->Eggs().save.eggTaskInfo;
  EXPECT_EQ(today.watchAdDayCount, 2);
  WatchVideo(*player);
  EXPECT_TRUE(player->WaitFor([&] { return today.watchAdDayCount == 3; }, 60));
  player->Wait(2);
  player->Touch(player->GetWindowName() + "/btn_task");
  const SceneObject& done = *FindVideoRow(*player).Find("done");
  EXPECT_TRUE(done.IsActive());
  EXPECT_TRUE(player->WaitFor([&] { return !done.IsActive(); }, 240));
  const int before = player->Eggs().save.token;
  WatchVideo(*player);
  EXPECT_TRUE(player->WaitFor([&] { return player->Eggs().save.token > before; }, 60));
  EXPECT_EQ(today.watchAdDayCount, 1);
}
