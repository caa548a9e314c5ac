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

// All seeds of a season are sown, grow by turns, and everything that they bring is taken.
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

// What the record says that was paid and won.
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

// Water, phase, reward, shelves and pictures are of one moment. Two seasons share their pictures, so only one
// of each kind is played.
TEST(SeasonKill, NothingIsPaidTwiceAndNothingPaidForIsMissing)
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
