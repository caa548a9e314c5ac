#include "app/Entrances.h"
#include "framework/time/TimeManager.h"
#include "tests/season/Gardener.h"

using namespace vessa;

// Claims the flower's reward picture in the warehouse, to which the guide leads, then opens and finishes the
// picture.
static void PaintPictureOf(Gardener& player, int flower)
{
  const std::string picture = SeasonMgr::GetSeasonFlowerConfig(flower)->PictureReward;
  player.FollowGuide();
  ASSERT_TRUE(player.WaitForWindow("Panel_WarehouseMainView"));
  ASSERT_TRUE(player.WaitForWindow("ButtonGuide"));
  player.Wait(0.6f);
  player.App().Tap(player.MiddleOf(*player.App().Find("ButtonGuide/hand")));
  for (const char* const window : {"GetRewardWindow", "GetPictureRewardWindow"}) {
    ASSERT_TRUE(player.WaitForWindow(window));
    player.Wait(1.5f);
    player.Touch(window + std::string("/btnConfirm"));
  }
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  player.Wait(1);
  player.OpenPicture(picture);
  player.FinishOpenPicture(false);
  EXPECT_TRUE(DataHelper::IsPictureHasFinished(picture));
}

// Plays a whole season. The sample server offers the garden from the third day on. The player gets some water
// by painting, the rest is added by the test.
TEST(Garden, CanBePlayedFromTheFirstSeedToTheNextSeason)
{
  Gardener player(DateTime(2026, 10, 12, 15, 0, 0));
  ASSERT_TRUE(player.GoHome());
  EXPECT_FALSE(Entrances::Find("SeasonEntrance"));
  for (int day = 0; day < 2; ++day) {
    EXPECT_EQ(DebugOptions::Do("AddOneActiveDay"), "");
    EXPECT_EQ(DebugOptions::Do("AddDay"), "");
    player.Wait(1);
  }
  ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("SeasonEntrance"); }, 20));
  ASSERT_TRUE(player.GoHome());

  // Following the guide is enough for the first flower to grow by one level.
  player.Touch("SeasonBanner");
  ASSERT_TRUE(player.WaitForWindow("SeasonMainWindow"));
  EXPECT_EQ(player.Record().GetNpkCount(), 40);
  EXPECT_GE(player.FollowGuide(), 3);
  const int first = player.GetShownFlower();
  EXPECT_EQ(player.Record().GetFlowerData(first)->Level, 2);
  EXPECT_EQ(player.Record().GetNpkCount(), 0);
  EXPECT_EQ(SeasonFlowers::GetSeasonUISeedDataList().size(), 4u) << "the others open day by day";

  // Each finished picture earns water for the flowers (npk).
  ASSERT_TRUE(player.GoHome());
  for (int picture = 1; picture <= 2; ++picture) {
    player.OpenPictureByLink();
    player.FinishOpenPicture(false);
    // The first picture with light and shadow that is finished on a day brings extra water.
    EXPECT_GE(player.Record().GetNpkCount(), 10 * picture);
  }

  // Five flowers bloom, one after the other, as their seeds become available.
  for (int bloom = 1; bloom <= 5 && !testing::Test::HasFailure(); ++bloom) {
    SCOPED_TRACE(bloom);
    player.Enter();
    player.Wait(1);
    if (bloom > 1) {
      const int seed = SeasonFlowers::GetSeasonUISeedDataList().front();
      ASSERT_TRUE(player.Record().GetFlowerData(seed)) << "it has opened";
      player.FollowGuide();
      if (player.GetShownFlower() != seed) {
        player.Touch(Format("seed_{0}", seed));
        player.FollowGuide();
      }
      ASSERT_EQ(player.GetShownFlower(), seed);
    }
    player.GrowShownFlower();
    player.FollowGuide();
    if (!player.IsInGarden())
      player.GoBack();
    if (SeasonFlowers::GetLevelState(bloom - 1) == SeasonFlowers::LevelState::CanGet) {
      player.Touch(Format("level_{0}", bloom));
      ASSERT_TRUE(player.WaitForWindow("GetRewardWindow"));
      player.Wait(1.5f);
      player.Touch("GetRewardWindow/btnConfirm");
    }
    if (bloom == 1)
      PaintPictureOf(player, first);
    ASSERT_TRUE(player.GoHome());
    EXPECT_EQ(DataHelper::GetCupInfo(8)->GetStage(), bloom);
    for (int day = 0; day < 3; ++day)
      EXPECT_EQ(DebugOptions::Do("AddDay"), "");
    player.Wait(1);
    ASSERT_TRUE(player.GoHome());
  }
  EXPECT_TRUE(SeasonFlowers::HaveAllBloomed());

  // When five flowers have bloomed, the player can choose a special one.
  player.Enter();
  player.Touch("seed_special");
  ASSERT_TRUE(player.WaitForWindow("SeasonSpecialFlowerWindow"));
  player.Touch("SeasonSpecialItem/btn");
  ASSERT_TRUE(player.WaitForWindow("SeasonSpecialSecondWindow"));
  player.Touch("SeasonSpecialSecondWindow/buttonYes");
  ASSERT_TRUE(player.WaitFor([&] { return player.IsInGarden(); }));
  player.FollowGuide();
  const int special = SeasonFlowers::GetCurSpecialFlowerId();
  ASSERT_EQ(player.GetShownFlower(), special);
  player.GrowShownFlower();
  EXPECT_EQ(SeasonFlowers::GetCurSpecialFlowerId(), 0);
  EXPECT_EQ(DataHelper::GetCupInfo(8)->GetStage(), 5);
  for (int level = 0; level < 5; ++level)
    EXPECT_EQ(SeasonFlowers::GetLevelState(level), SeasonFlowers::LevelState::HaveGot) << level;

  // The season ends while the player is in the garden. The next season starts a week later.
  const int nutrients = player.Record().GetNpkCount();
  TimeManager::Instance()->SetTime(DateTime(2026, 12, 31, 23, 58, 55));
  player.Wait(1);
  EXPECT_TRUE(player.IsInGarden());
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  EXPECT_TRUE(player.WaitFor([] { return !Entrances::Find("SeasonEntrance"); }));
  for (int day = 0; day < 8; ++day)
    EXPECT_EQ(DebugOptions::Do("AddDay"), "");
  ASSERT_TRUE(player.WaitFor([&] { return player.Season().CanShowEntrance(); }, 30));
  player.Wait(3);
  ASSERT_TRUE(player.GoHome());
  player.Touch("SeasonEntrance");
  ASSERT_TRUE(player.WaitForWindow("SeasonMainWindow"));
  EXPECT_EQ(player.Record().GetSaveData().currentSeasonId, 9);
  EXPECT_EQ(player.Record().GetNpkCount(), nutrients + 40);
  EXPECT_EQ(DataHelper::GetWarehouseFlowerCount(), 6);
  EXPECT_EQ(SeasonFlowers::GetFinishedFlowerCount(), 0);
}
