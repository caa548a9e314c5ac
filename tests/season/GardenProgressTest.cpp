#include <gtest/gtest.h>

#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/kit/LastingFolder.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonWarehouse.h"
#include "tests/data/RewardDays.h"
#include "tests/season/GardenTables.h"

using namespace vessa;

namespace {

constexpr int season = 8, first = 81, second = 82, special = 1;

int GetLevel(int flower)
{
  return Garden().GetFlowerData(flower)->Level;
}

void Start(int nutrients = 0)
{
  RewardDays::Start(0);
  UseSeasonTables();
  if (Garden().GetSaveData().currentSeasonId != season)
    Garden().OpenNewSeason(season);
  Garden().AddNpkCount(nutrients, GetNpkWay::editor);
}

void Grow(int flower)
{
  Garden().GetFlower(flower);
  Garden().SowFlower(flower);
  while (!Garden().IsFlowerFinished(flower)) {
    Garden().AddNpkCount(250, GetNpkWay::editor);
    ASSERT_TRUE(Garden().AddFlowerExp(flower, 250).HasGrown());
  }
}

}  // namespace

// The first phase of growth needs 40 units of water.
TEST(GardenProgress, WateringUsesOnlyTheNeededWater)
{
  const struct {
    int owned, used, level, rest;
  } cases[] = {{0, 0, 1, 0}, {39, 39, 1, 0}, {40, 40, 2, 0}, {41, 40, 2, 1}};
  for (const auto& [owned, used, level, rest] : cases) {
    SCOPED_TRACE(owned);
    Application app;
    Start(owned);
    Garden().GetFlower(first);
    Garden().SowFlower(first);
    const Watering watering = Garden().AddFlowerExp(first, Garden().GetNpkCount());
    EXPECT_EQ(watering.used, used);
    EXPECT_EQ(watering.newLevel, level);
    EXPECT_EQ(GetLevel(first), level);
    EXPECT_EQ(Garden().GetFlowerData(first)->Exp, level == 2 ? 0 : used);
    EXPECT_EQ(Garden().GetNpkCount(), rest);
  }
}

TEST(GardenProgress, BloomingFlowerPaysOnceAndFillsTheVase)
{
  Application app;
  Start();
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  ASSERT_NO_FATAL_FAILURE(Grow(first));
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 4);
  EXPECT_EQ(DataHelper::GetCupInfo(season)->GetStage(), 1);
  EXPECT_EQ(DataHelper::GetWarehouseFlowerRewardCount(), 1);
  const int rest = Garden().GetNpkCount();
  EXPECT_EQ(Garden().AddFlowerExp(first, rest).used, 0) << "it has bloomed";
  EXPECT_EQ(Garden().GetNpkCount(), rest);

  EXPECT_TRUE(Garden().GatherProgressReward(0));
  EXPECT_FALSE(Garden().GatherProgressReward(0));
  EXPECT_FALSE(Garden().GatherProgressReward(99));
  EXPECT_TRUE(Garden().GatherWarehouseFlowerReward(first));
  EXPECT_FALSE(Garden().GatherWarehouseFlowerReward(first));
  EXPECT_FALSE(Garden().GatherWarehouseFlowerReward(second)) << "it hasn't bloomed";
  EXPECT_TRUE(DataHelper::IsPicInBonusList(SeasonMgr::GetSeasonFlowerConfig(first)->PictureReward));

  Garden().SowSpecialFlower(special);
  ASSERT_NO_FATAL_FAILURE(Grow(special));
  EXPECT_EQ(Garden().GetSaveData().curSpecialFlowerId, 0);
  EXPECT_EQ(DataHelper::GetCupInfo(season)->GetStage(), 1) << "special flowers win no stage";
}

TEST(GardenProgress, WaterAndHintsChangeTogetherOrNotAtAll)
{
  Application app;
  Start(5);
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  const auto add = [](int npk) {
    return DataHelper::AddMultiPropCount({{PropType::Npk, npk}, {PropType::Hint, 1}},
                                         PropChangedReason::Editor);
  };
  EXPECT_FALSE(add(-6)) << "all or nothing";
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints);
  EXPECT_TRUE(add(-5));
  EXPECT_TRUE(add(7));
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Npk), 7);
}

TEST(GardenProgress, SyncTakesTheGardenWithMoreProgressAndKeepsAllBlooms)
{
  const LastingFolder folder;
  SeasonSaveData other;
  other.currentSeasonId = season;
  other.FlowerDataList = {{.Id = second, .Level = 3, .CanShow = true}};
  other.warehouseSaveData.flowerInfos = {{.id = second, .gotTime = 5, .isGotReward = true}};
  other.warehouseSaveData.cupInfos = {{.id = season, .gotInfos = {{1, 5}}}};
  const auto with = [&](auto change) {
    SeasonSaveData changed = other;
    change(changed);
    return ToJson(changed);
  };
  const struct {
    std::string stored;
    bool isTaken;
    int blooms;
  } cases[] = {
      {"", false, 1},
      {"damaged", false, 1},
      {"{\"FlowerDataList\": 3}", false, 1},
      {with([](auto&) {}), false, 2},
      {with([](auto& o) { o.FlowerDataList[0].Level = 4; }), false, 2},
      {with([](auto& o) { o.FlowerDataList[0].Level = 5; }), true, 2},
      {with([](auto& o) { o.FlowerDataList[0].Level = 4, o.npkCount = 10'000; }), true, 2},
      {with([](auto& o) { o.currentSeasonId = season - 1, o.FlowerDataList[0].Level = 9; }), false, 2},
      {with([](auto& o) { o.currentSeasonId = season + 1; }), true, 2}};
  for (const auto& [stored, isTaken, blooms] : cases) {
    SCOPED_TRACE(stored);
    Application app;
    Start();
    ASSERT_NO_FATAL_FAILURE(Grow(first));
    Garden().MergeData(stored);
    EXPECT_EQ(Garden().GetFlowerData(first) == nullptr, isTaken);
    EXPECT_EQ(DataHelper::GetWarehouseFlowerCount(), blooms) << "nothing of the shelves is lost";
    EXPECT_EQ(DataHelper::GetCupInfo(season)->GetStage(), blooms) << "a stage for each flower";
    EXPECT_EQ(DataHelper::IsPicInBonusList(SeasonMgr::GetSeasonFlowerConfig(second)->PictureReward),
              blooms == 2);
  }
}

// The account still has the garden from before the player earned and poured water.
TEST(GardenProgress, SyncKeepsWaterThatWasPouredOffline)
{
  Application app;
  Start(10);
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  const std::string stored = ToJson(Garden().GetSaveData());
  Garden().AddNpkCount(25, GetNpkWay::editor);
  ASSERT_EQ(Garden().AddFlowerExp(first, 35).used, 35);
  Garden().MergeData(stored);
  EXPECT_EQ(Garden().GetFlowerData(first)->Exp, 35);
  EXPECT_EQ(Garden().GetNpkCount(), 0);
}

TEST(GardenProgress, SyncTakesWaterThatWasPouredOnAnotherDevice)
{
  Application app;
  Start(35);
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  SeasonSaveData other = Garden().GetSaveData();
  other.FlowerDataList[0].Exp = std::exchange(other.npkCount, 0);
  Garden().MergeData(ToJson(other));
  EXPECT_EQ(Garden().GetFlowerData(first)->Exp, 35);
  EXPECT_EQ(Garden().GetNpkCount(), 0);
}

TEST(GardenProgress, SyncKeepsRewardsClaimedOnAnyDevice)
{
  // level of the other device's flower: that garden has grown less or more than this device's
  for (const int level : {1, 9}) {
    Application app;
    Start();
    ASSERT_NO_FATAL_FAILURE(Grow(first));
    SeasonSaveData ours, other;
    ASSERT_TRUE(FromJson(ToJson(Garden().GetSaveData()), ours));
    ours.getProgressRewardList = {0};
    Garden().MergeData(ToJson(ours));
    other.currentSeasonId = season;
    other.FlowerDataList = {{.Id = second, .Level = level, .CanShow = true}};
    other.getProgressRewardList = {1};
    Garden().MergeData(ToJson(other));
    std::vector<int> claimed = Garden().GetSaveData().getProgressRewardList;
    std::ranges::sort(claimed);
    EXPECT_EQ(claimed, (std::vector{0, 1})) << level;
  }
}

TEST(GardenProgress, NewSeasonKeepsWaterAndWarehouse)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    Start();
    ASSERT_NO_FATAL_FAILURE(Grow(first));
    Garden().GatherProgressReward(0);
    Garden().OpenNewSeason(season + 1);
    Garden().AddNpkCount(7, GetNpkWay::editor);
  }
  Application app({.dataFolder = folder.path});
  RewardDays::Start(0);
  const SeasonSaveData& data = Garden().GetSaveData();
  EXPECT_EQ(data.currentSeasonId, season + 1);
  EXPECT_TRUE(data.FlowerDataList.empty());
  EXPECT_TRUE(data.getProgressRewardList.empty());
  EXPECT_GE(data.npkCount, 7);
  EXPECT_EQ(DataHelper::GetWarehouseFlowerCount(), 1);
}

// The player opens the new season before this device has read the account, where another device has left more
// water in the last season.
TEST(GardenProgress, NewSeasonKeepsWaterOfAnotherDevice)
{
  constexpr int next = 91;
  SeasonSaveData other;
  for (const bool isNewDevice : {false, true}) {
    SCOPED_TRACE(isNewDevice);
    std::string opened;
    {
      Application app;
      Start(isNewDevice ? 0 : 200);
      if (!isNewDevice) {
        Garden().GetFlower(first);
        Garden().SowFlower(first);
        other = Garden().GetSaveData();
        other.npkCount += 100;
      }
      Garden().OpenNewSeason(season + 1);
      Garden().OnFirstPlayNewSeason();  // gives 40 units of water
      opened = ToJson(Garden().GetSaveData());
      Garden().MergeData(ToJson(other));
      EXPECT_EQ(Garden().GetNpkCount(), 340);
      Garden().GetFlower(next);
      Garden().SowFlower(next);
      EXPECT_EQ(Garden().AddFlowerExp(next, 30).used, 30);
      Garden().MergeData(ToJson(other));
      EXPECT_EQ(Garden().GetNpkCount(), 310) << "the account is still the same after a failed upload";
    }
    // The other device reads the account when it already contains the new season.
    Application app;
    Start();
    Garden().MergeData(ToJson(other));
    ASSERT_EQ(Garden().GetNpkCount(), 300);
    Garden().MergeData(opened);
    EXPECT_EQ(Garden().GetNpkCount(), 340);
  }
}

// One device couldn't upload its last water. Both open the new season before they read each other's record.
TEST(GardenProgress, NewSeasonKeepsWaterThatWasNotUploaded)
{
  Application app;
  Start(200);
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  SeasonSaveData late = Garden().GetSaveData();
  late.npkCount += 100;
  late.BeginSeason(season + 1, 0);
  Garden().OpenNewSeason(season + 1);
  Garden().OnFirstPlayNewSeason();  // gives 40 units of water
  Garden().GetFlower(91);
  Garden().SowFlower(91);
  for (int i = 0; i < 2; ++i) {
    Garden().MergeData(ToJson(late));
    EXPECT_EQ(Garden().GetNpkCount(), 340);
  }
}

// A wrong clock has begun the next season on another device, which has no garden of this season.
TEST(GardenProgress, SeasonThatBeganTooEarlyBringsNoWater)
{
  Application app;
  Start(50);
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  Garden().OpenNewSeason(season + 1);
  Garden().AddNpkCount(250, GetNpkWay::editor);
  SeasonSaveData other = Garden().GetSaveData();
  other.BeginSeason(season + 2, 0);
  other.BeginSeason(season + 1, 0);
  Garden().MergeData(ToJson(other));
  EXPECT_EQ(Garden().GetNpkCount(), 300);
}

// A wrong clock has once begun the next season on this device. When it really begins, that garden is
// restored.
TEST(GardenProgress, RestoredSeasonDoublesNoWater)
{
  Application app;
  Start(50);
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  Garden().OpenNewSeason(season + 1);
  Garden().GetFlower(91);
  Garden().OpenNewSeason(season);
  Garden().AddNpkCount(250, GetNpkWay::editor);
  SeasonSaveData other = Garden().GetSaveData();
  other.otherSeasons.clear();
  other.BeginSeason(season + 1, 0);
  Garden().OpenNewSeason(season + 1);
  Garden().MergeData(ToJson(other));
  EXPECT_EQ(Garden().GetNpkCount(), 300);
}

// This device has a garden of an earlier season, but none of the last one. A third device still has the water
// that the second one has poured there.
TEST(GardenProgress, NewSeasonBringsNoPouredWaterBack)
{
  Application app;
  Start();
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  Garden().OpenNewSeason(season + 1);
  Garden().OpenNewSeason(season + 2);
  for (const auto& [level, water] : {std::pair(4, 100), {1, 400}}) {
    SeasonSaveData other;
    other.currentSeasonId = season + 1;
    other.FlowerDataList = {{.Id = 91, .Level = level}};
    other.npkCount = water;
    Garden().MergeData(ToJson(other));
    EXPECT_EQ(Garden().GetNpkCount(), 100);
  }
}

// For a moment, a wrong clock starts the next season.
TEST(GardenProgress, RestoredSeasonBringsNoPouredWaterBack)
{
  Application app;
  Start(100);
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  const std::string stored = ToJson(Garden().GetSaveData());
  Garden().OpenNewSeason(season + 1);
  Garden().GetFlower(91);
  Garden().SowFlower(91);
  const int used = Garden().AddFlowerExp(91, 30).used;
  EXPECT_EQ(used, 30);
  Garden().OpenNewSeason(season + 2);
  Garden().OpenNewSeason(season + 1);
  Garden().MergeData(stored);
  EXPECT_EQ(Garden().GetNpkCount(), 70);
}

// A wrong clock on any of the player's devices can start another season. The previous garden must be kept
// until its season is back.
TEST(GardenProgress, IsNotLostWhenTheDateIsWrong)
{
  Application app;
  Start();
  ASSERT_NO_FATAL_FAILURE(Grow(first));
  Garden().GatherProgressReward(0);
  const int level = GetLevel(first);
  for (const int wrong : {season + 1, season - 5}) {
    Garden().OpenNewSeason(wrong);
    EXPECT_FALSE(Garden().GetFlowerData(first));
    Garden().OpenNewSeason(season);
    ASSERT_TRUE(Garden().GetFlowerData(first));
    EXPECT_EQ(GetLevel(first), level);
    EXPECT_FALSE(Garden().GatherProgressReward(0));
  }
  Garden().GetFlower(second);
  Garden().SowFlower(second);
  SeasonSaveData other = Garden().GetSaveData();
  other.BeginSeason(season + 1, 0);
  other.FlowerDataList = {{.Id = 91, .Level = 2, .CanShow = true}};
  Garden().AddNpkCount(5, GetNpkWay::editor);
  Garden().AddFlowerExp(second, 5);
  Garden().MergeData(ToJson(other));
  EXPECT_EQ(Garden().GetSaveData().currentSeasonId, season + 1);
  Garden().OpenNewSeason(season);
  EXPECT_EQ(GetLevel(first), level);
  EXPECT_EQ(Garden().GetFlowerData(second)->Exp, 5) << "the account's copy of this garden is older";
  Garden().OpenNewSeason(season + 1);
  EXPECT_EQ(GetLevel(91), 2);
}

// Tables are downloaded and can contain errors. The garden must still work.
TEST(GardenProgress, FlowersStillBloomWithInvalidTables)
{
  using namespace GameConfig;
  Application app;
  Start(1000);
  const TbSeasonFlowerConfig odd{.Id = first,
                                 .Type = FlowerType::Normal,
                                 .MaxLevel = 5,
                                 .Exp = {10, 20, 30},
                                 .ProgressRewards = {"0", "", "Npk_5", "Nothing_3"}};
  UseSeasonTables({{"TbSeasonFlower", WriteTable<TbSeasonFlower>({odd})}});
  Garden().GetFlower(second);
  EXPECT_FALSE(Garden().GetFlowerData(second)) << "it has no row";
  Garden().SowFlower(second);
  EXPECT_EQ(Garden().AddFlowerExp(second, 10).used, 0);
  Garden().GetFlower(first);
  Garden().SowFlower(first);
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  int spent = 0;
  // the table has only three entries, so the last one is used for all further phases
  for (const int used : {20, 30, 30, 30})
    spent += used;
  while (!Garden().IsFlowerFinished(first))
    ASSERT_TRUE(Garden().AddFlowerExp(first, 100).HasGrown());
  EXPECT_EQ(Garden().GetNpkCount(), 1000 - spent + 5);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 3) << "what nobody knows is a hint";
}
