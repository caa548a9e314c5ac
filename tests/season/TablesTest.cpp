#include <gtest/gtest.h>

#include <set>

#include "app/Modules.h"
#include "config/Tables.h"
#include "engine/app/Application.h"
#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "framework/tools/StaticTool.h"
#include "net/ServerRecords.h"
#include "sample/OpenAllPackages.h"
#include "sample/SampleMethod.h"
#include "season/SeasonRecords.h"

using namespace vessa;
using namespace GameConfig;

namespace {

template <class T>
T Read(const char* name)
{
  return T(*Resources::ReadBytes(Format("tables/{0}.bytes", name)));
}

// Returns the seasons that the sample server lists on this date for a player who has played on this number of
// days.
std::vector<NetCommonConfigData> Ask(DateTime today, int activeDay = 3)
{
  const SampleContent content;
  const SampleRequest request(HttpRequest::Get(Format("https://api.test/?game_actDay={0}", activeDay)));
  for (const SampleMethod& method : methods::GetAll()) {
    if (method.name != "commonConfig")
      continue;
    NetCommonConfigTotalData answer;
    EXPECT_TRUE(FromJson(ToJson(method.answer({content, request, today, {}})), answer));
    return answer.list;
  }
  ADD_FAILURE() << "there is no such method";
  return {};
}

struct SeasonTables : testing::Test {
  SeasonTables()
  {
    RegisterModules();
    OpenAllPackages();
  }
  Application app;
};

}  // namespace

// The tables must contain each season that the server lists, from 2025 to 2060, and its title must match the
// time of year. Until January 2027, seasons are quarters of the year. Each season starts after a pause of a
// week.
TEST_F(SeasonTables, ContainAllSeasonsOfTheServer)
{
  const auto seasons = Read<TbSeason>("tbseason");
  for (DateTime day(2025, 1, 1, 12); day < DateTime(2061, 1, 1); day = day.AddDays(1)) {
    SCOPED_TRACE(day.ToString("yyyy-MM-dd"));
    const bool isOfQuarters = day < DateTime(2027, 2, 1);
    const bool isPause = day.Month() % 3 == (isOfQuarters ? 1 : 0) && day.Day() < 8;
    const auto named = Ask(day);
    ASSERT_EQ(named.size(), isPause ? 0u : 1u);
    if (isPause)
      continue;
    const TbSeasonConfig* const season = seasons.GetOrDefault(named[0].content.season_number);
    ASSERT_TRUE(season);
    const char* const titles[] = {"Winter garden", "Spring garden", "Summer garden", "Autumn garden"};
    EXPECT_EQ(season->Title, titles[day.Year() < 2027 ? (day.Month() - 1) / 3 : day.Month() / 3 % 4]);
    const std::int64_t now = StaticTool::DateTimeToTimeStamp(day);
    EXPECT_LT(StaticTool::TimeStrConvertToLocalTimestamp(season->StartTime), now);
    EXPECT_LE(now, StaticTool::TimeStrConvertToLocalTimestamp(season->ValidEndTime));
  }
  EXPECT_TRUE(Ask(DateTime(2026, 2, 20), 2).empty());
}

TEST_F(SeasonTables, HaveCompleteDataForEachFlower)
{
  const auto seasons = Read<TbSeason>("tbseason");
  const auto flowers = Read<TbSeasonFlower>("tbseasonflower");
  const auto cups = Read<TbSeasonCup>("tbseasoncup");
  std::set<int> grown;
  for (const TbSeasonConfig& season : seasons.DataList()) {
    SCOPED_TRACE(season.Id);
    EXPECT_EQ(season.FlowerUnlockTime.size(), season.Flowers.size());
    EXPECT_EQ(season.FlowerUnlockSecondTime.size(), season.Flowers.size());
    EXPECT_EQ(season.SeasonRewards.size(), season.Flowers.size());
    for (const std::string& reward : season.SeasonRewards)
      EXPECT_TRUE(ReadSeasonReward(reward)) << reward;
    const TbSeasonCupConfig* const cup = cups.GetOrDefault(season.CupId);
    ASSERT_TRUE(cup);
    EXPECT_EQ(cup->StageCount, int(season.Flowers.size()));
    for (int stage = 1; stage <= cup->StageCount; ++stage) {
      for (const std::string& image : {cup->IconRes, cup->ShadowIconRes})
        EXPECT_TRUE(Resources::Exists(Format(image + ".png", stage))) << image;
    }
    for (const int flower : season.Flowers) {
      EXPECT_TRUE(flowers.GetOrDefault(flower));
      EXPECT_TRUE(grown.insert(flower).second) << "a flower wins its cup stage only once";
    }
  }
  const SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  for (const TbSeasonFlowerConfig& flower : flowers.DataList()) {
    SCOPED_TRACE(flower.Id);
    EXPECT_EQ(flower.Exp.size(), 4u);
    EXPECT_EQ(flower.ProgressRewards.size(), 4u);
    EXPECT_TRUE(flower.Type == FlowerType::Special || grown.contains(flower.Id));
    EXPECT_TRUE(Resources::Exists("ui/" + flower.ResPath + ".xml"));
    EXPECT_TRUE(Resources::GetSprite(flower.SeedIcon));
    EXPECT_TRUE(content.FindPicture(flower.PictureReward)) << flower.PictureReward;
    EXPECT_TRUE(Resources::Exists(flower.ResWarehouseIcon + ".png"));
    EXPECT_TRUE(Resources::Exists(flower.ResWarehouseGrayIcon + ".png"));
  }
}
