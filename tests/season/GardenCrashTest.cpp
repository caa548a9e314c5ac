#include <gtest/gtest.h>

#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonWarehouse.h"
#include "tests/data/FullDisk.h"
#include "tests/data/RewardDays.h"
#include "tests/season/GardenTables.h"

using namespace vessa;

namespace {

constexpr int water = 1'000'000;

void StartWithTables()
{
  RewardDays::Start(0);
  UseSeasonTables();
}

using PropCounts = std::map<PropType, int>;

void Add(PropCounts& counts, const std::optional<AddPropInfo>& reward)
{
  if (reward)
    counts[reward->type] += reward->count;
}

// Sows all flowers of the season, waters them in turn and takes all rewards. Calls onMove after each watering
// and after every two rewards.
void PlaySeason(const std::function<void()>& onMove)
{
  const auto& season = *SeasonMgr::GetSeasonConfig(Garden().GetSaveData().currentSeasonId);
  for (const int flower : season.Flowers) {
    Garden().GetFlower(flower);
    Garden().SowFlower(flower);
  }
  for (int touch = 0; DataHelper::GetWarehouseFlowerCount() < season.Id * 5; ++touch) {
    const int flower = season.Flowers[std::size_t(touch) % season.Flowers.size()];
    Garden().AddFlowerExp(flower, 7 + touch % 30);
    onMove();
  }
  for (int i = 0; i < int(season.SeasonRewards.size()); ++i) {
    Garden().GatherProgressReward(i);
    Garden().GatherWarehouseFlowerReward(season.Flowers[std::size_t(i)]);
    onMove();
  }
}

// Checks that the player has exactly the water, props and pictures that match the saved state of the garden.
void ExpectAllBelongsTogether(const PropCounts& before)
{
  const SeasonSaveData& data = Garden().GetSaveData();
  PropCounts expected = before;
  int spent = 0;
  for (const auto& season : ConfigTableLoader::Configs().TbSeason->DataList()) {
    if (season.Id > data.currentSeasonId)
      break;
    int blooms = 0;
    for (const int flower : season.Flowers) {
      const auto& row = *SeasonMgr::GetSeasonFlowerConfig(flower);
      const SeasonFlowerSaveData* const own = Garden().GetFlowerData(flower);
      const bool isOld = season.Id < data.currentSeasonId;
      const int level = isOld ? row.MaxLevel : own ? own->Level : 0;
      for (int i = 1; i < level; ++i)
        spent += row.Exp[std::size_t(i)];
      spent += own ? own->Exp : 0;
      for (int i = 2; i <= level; ++i)
        Add(expected, ReadSeasonReward(row.ProgressRewards[std::size_t(i) - 1]));
      const auto* const kept = DataHelper::GetFlowerInfo(flower);
      EXPECT_EQ(kept != nullptr, level == row.MaxLevel) << flower;
      EXPECT_EQ(DataHelper::IsPicInBonusList(row.PictureReward), kept && kept->isGotReward) << flower;
      blooms += kept != nullptr;
    }
    const auto* const cup = DataHelper::GetCupInfo(season.CupId);
    EXPECT_EQ(cup ? cup->GetStage() : 0, blooms);
    for (int i = 0; i < int(season.SeasonRewards.size()); ++i) {
      if (season.Id < data.currentSeasonId || std::ranges::count(data.getProgressRewardList, i) > 0)
        Add(expected, ReadSeasonReward(season.SeasonRewards[std::size_t(i)]));
    }
  }
  EXPECT_EQ(Garden().GetNpkCount() + spent, water);
  for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket})
    EXPECT_EQ(DataHelper::GetPropCount(type), expected[type]) << int(type);
}

}  // namespace

// The test kills the program at random moments. Water, growth, rewards and pictures must always match. Only
// two seasons are played, since some later ones give the same pictures.
TEST(Garden, PaysEachRewardOnceDespiteCrashes)
{
  KillRuns runs({.times = 300, .longestSeconds = 1, .leastConfirmed = 1});
  runs.Play([](Application&, KillRuns::Child& child) {
    StartWithTables();
    const bool isOftenFull = MayFillTheDisk();
    if (Garden().GetSaveData().currentSeasonId == 0) {
      const Files::Together together;
      Garden().OpenNewSeason(1);
      Garden().AddNpkCount(water, GetNpkWay::editor);
    }
    for (;;) {
      PlaySeason([&] {
        Files::WaitForAll();
        if (!isOftenFull)
          child.Confirm(child.Confirmed() + 1);
      });
      if (Garden().GetSaveData().currentSeasonId == 2)
        break;
      Garden().OpenNewSeason(2);
    }
    for (;;)
      Application::Current()->Step();
  });
  runs.Check([&](Application&, int) {
    StartWithTables();
    if (Garden().GetSaveData().currentSeasonId > 0)
      ExpectAllBelongsTogether({{PropType::Hint, 3}, {PropType::VideoToken, 3}});
  });
}
