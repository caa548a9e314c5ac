#include "engine/kit/Counts.h"
#include "framework/GameStatus.h"
#include "tests/season/Gardener.h"

using namespace vessa;

static const DateTime now(2026, 12, 10, 15, 0, 0);

TEST(GardenWindow, ArrowsSwitchFlowersInBothDirections)
{
  Gardener player(now);
  ASSERT_NO_FATAL_FAILURE(player.BeginInGarden());
  const SceneObject& right = *player.App().Find("btnArrowRight");
  EXPECT_FALSE(right.IsActive()) << "there is one flower";
  EXPECT_EQ(SeasonFlowers::GetSeasonUISeedDataList(), std::vector<int>({82, 83, 84, 85}));

  for (const int flower : {82, 83}) {
    player.Touch(Format("seed_{0}", flower));
    player.FollowGuide();
    EXPECT_EQ(player.GetShownFlower(), flower);
  }
  for (const auto& [arrow, flower] : std::initializer_list<std::pair<const char*, int>>{
           {"btnArrowRight", 81}, {"btnArrowLeft", 83}, {"btnArrowLeft", 82}, {"btnArrowRight", 83}}) {
    player.Touch(arrow);
    player.Wait(0.5f);
    EXPECT_EQ(player.GetShownFlower(), flower);
    int visible = 0;
    for (const auto& pot : player.App().Find("flowerRoot")->GetChildren())
      visible += pot->IsActive();
    EXPECT_EQ(visible, 1);
  }
}

// A seed that the player has taken must be shown as a bag above its pot until it is sown.
TEST(GardenWindow, ShowsABagForEachUnsownSeed)
{
  Gardener player(now);
  ASSERT_NO_FATAL_FAILURE(player.BeginInGarden());
  for (const int seed : {82, 83})
    player.Record().SowFlower(seed);
  const auto isBagShown = [&] {
    player.Wait(0.6f);
    const SceneObject* const bag = player.App().Find("SeedToSow");
    return bag && bag->IsActiveInTree();
  };
  for (const int flower : {83, 82}) {
    player.GetFlowers().SwitchFlowerById(flower);
    EXPECT_TRUE(isBagShown()) << flower;
  }
  player.GetFlowers().SowCurrentFlower();
  player.Wait(3);
  EXPECT_FALSE(isBagShown());
  EXPECT_EQ(player.GetFlowers().GetUnsownId(), 83);
  player.GetFlowers().SwitchFlowerById(83);
  EXPECT_TRUE(isBagShown());
}

// The player takes the first present at once, before the guide points at it.
TEST(GardenWindow, GuideDoesNotPointAtATakenPresent)
{
  Gardener player(now);
  ASSERT_NO_FATAL_FAILURE(player.BeginInGarden());
  const int flower = player.GetShownFlower();
  player.Record().AddNpkCount(1000, GetNpkWay::editor);
  while (!player.Record().IsFlowerFinished(flower))
    player.Record().AddFlowerExp(flower, 1000);
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Enter());
  player.Touch("level_1");
  ASSERT_TRUE(player.WaitForWindow("GetRewardWindow"));
  player.Wait(1.5f);
  player.Touch("GetRewardWindow/btnConfirm");
  ASSERT_TRUE(player.WaitForWindow("ButtonGuide"));
  EXPECT_EQ(player.App().Find("ButtonGuide/tip/label")->Get<Text>()->GetText(),
            DataHelper::GetLocalizationText("All that has bloomed stands on your shelves"));
}

// A picture opens while the garden is still loading. The garden must not appear, and its textures must be
// released.
TEST(GardenWindow, ReleasesTexturesIfAPictureOpensWhileLoading)
{
  Gardener player(now);
  ASSERT_NO_FATAL_FAILURE(player.BeginInGarden());
  ASSERT_TRUE(player.GoHome());
  player.Wait(2);
  const std::int64_t before = Counts::Now().textureBytes;
  player.Season().OpenMainWindow();
  GameStatus::isInPainting = true;
  player.Wait(2);
  GameStatus::isInPainting = false;
  EXPECT_FALSE(player.IsInGarden());
  EXPECT_LE(Counts::Now().textureBytes, before);
}

// Sowing is free. A touch on the can before the guide has appeared must not use up the water of the first
// day.
TEST(GardenWindow, KeepsTheWaterUntilTheSeedIsSown)
{
  Gardener player(now);
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
  player.Enter();
  player.App().Tap("btnWatering");
  EXPECT_EQ(player.Record().GetNpkCount(), 40);
  player.FollowGuide();
  EXPECT_EQ(player.Record().GetFlowerData(81)->Level, 2);
}

// Two touches in the same frame must water only once. Water that the flower doesn't need is kept.
TEST(GardenWindow, WatersOnceForTwoFingers)
{
  Gardener player(now);
  ASSERT_NO_FATAL_FAILURE(player.BeginInGarden());
  player.Record().AddNpkCount(100, GetNpkWay::editor);
  const Vec2 can = player.MiddleOf(*player.App().Find("btnWatering"));
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
    for (const int finger : {1, 2})
      player.App().SendTouch(finger, phase, can + Vec2(float(finger) * 10, 0));
    player.App().Step();
  }
  player.Wait(1);
  EXPECT_EQ(player.Record().GetFlowerData(81)->Level, 3);
  EXPECT_EQ(player.Record().GetNpkCount(), 35);
}

// The garden isn't drawn while another window covers it. Afterwards it must look as before.
TEST(GardenWindow, IsNotDrawnBehindTheWarehouse)
{
  Gardener player(now);
  ASSERT_NO_FATAL_FAILURE(player.BeginInGarden());
  player.Touch("seed_82");
  player.FollowGuide();
  const SceneObject& garden = *player.App().Find("SeasonMainWindow/content");
  player.Touch("btn_collect");
  ASSERT_TRUE(player.WaitForWindow("Panel_WarehouseMainView"));
  player.Wait(0.5f);
  EXPECT_FALSE(garden.IsActive());
  player.GoBack();
  EXPECT_TRUE(garden.IsActive());
  EXPECT_TRUE(player.IsInGarden());
  EXPECT_EQ(player.GetShownFlower(), 82);
}
