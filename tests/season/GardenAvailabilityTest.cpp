#include <cstdlib>

#include "app/Entrances.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/StaticTool.h"
#include "framework/tools/StaticTools_parse.h"
#include "sample/SampleServer.h"
#include "tests/season/Gardener.h"

using namespace vessa;

namespace {

std::int64_t At(int day, int hour, int minute = 0, int second = 0)
{
  return StaticTool::DateTimeToTimeStamp(DateTime(2026, 12, day, hour, minute, second));
}

}  // namespace

// Players who open the garden before 4 December get the seeds after 0, 1, 3, 6 and 9 days. For all others, a
// new seed is available every 12 hours from 4 December on.
TEST(GardenSeeds, BecomeAvailableWhenTheirCountdownEnds)
{
  constexpr int hour = 3600, day = 24 * hour;
  const std::int64_t threshold = At(4, 0);
  const struct {
    const char* name;
    std::int64_t first;
    std::vector<std::int64_t> opening;
  } players[] = {
      {"early", At(1, 9, 30), {0, day, 3 * day, 6 * day, 9 * day}},
      {"just before", threshold - 1, {0, day, 3 * day, 6 * day, 9 * day}},
      {"at the threshold", threshold, {0, 12 * hour, 24 * hour, 36 * hour, 48 * hour}},
      {"late", threshold + 30 * hour, {0, 12 * hour, 24 * hour, 36 * hour, 48 * hour}},
  };
  for (const auto& [name, first, opening] : players) {
    for (const bool isInGarden : {false, true}) {
      if (!std::getenv("FULL_TESTS") && isInGarden != (first < threshold))
        continue;
      SCOPED_TRACE(std::string(name) + (isInGarden ? ", in the garden" : ""));
      Gardener player(DateTime(2026, 12, 1, 9, 0, 0));
      const auto setTime = [](std::int64_t time) {
        TimeManager::Instance()->SetTime(StaticTools_parse::TimeTickToDt_Local(time));
      };
      ASSERT_TRUE(player.GoHome());
      // Adds ten days of play. Without them, the garden would be missing on the later days of this test.
      EXPECT_EQ(DebugOptions::Do("AddTenActiveDay"), "");
      setTime(first);
      ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
      setTime(first);
      player.Enter();
      if (!isInGarden) {
        ASSERT_TRUE(player.GoHome());
      }
      for (std::size_t i = 1; i < opening.size(); ++i) {
        const int seed = 81 + int(i);
        const std::int64_t end = (first < threshold ? first : threshold) + opening[i];
        if (end <= first) {
          EXPECT_TRUE(player.Record().GetFlowerData(seed)) << seed;
          continue;
        }
        setTime(end - 3);
        while (DataHelper::GetTimeStamp() < end) {
          EXPECT_FALSE(player.Record().GetFlowerData(seed)) << seed << " is too early";
          player.App().Step();
        }
        player.Wait(0.9f);
        EXPECT_TRUE(player.Record().GetFlowerData(seed)) << seed << " is late";
      }
    }
  }
}

TEST(GardenEntrance, ShowsADotWhileThePlayerCanDoSomething)
{
  Gardener player(DateTime(2026, 12, 5, 15, 0, 0));
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
  SeasonProxy& garden = player.Record();
  const auto expect = [&](bool waits, const char* after) {
    player.Wait(0.1f);
    const SceneObject* const entrance = Entrances::Find("SeasonEntrance");
    ASSERT_TRUE(entrance);
    EXPECT_EQ(entrance->Find("badge/point")->IsActive(), waits) << after;
  };
  const auto bloom = [&](int flower) {
    garden.AddNpkCount(200, GetNpkWay::editor);
    while (!garden.IsFlowerFinished(flower))
      garden.AddFlowerExp(flower, 200);
  };
  expect(false, "the first look: nobody has been there");
  player.Enter();
  player.Wait(1);
  ASSERT_TRUE(player.GoHome());
  const std::vector<int> seeds = SeasonFlowers::GetSeasonUISeedDataList();
  expect(true, "seeds have opened");
  for (const int seed : seeds) {
    if (garden.GetFlowerData(seed))
      garden.SowFlower(seed);
  }
  expect(false, "all that has opened is sown");
  bloom(seeds.front());
  expect(true, "a flower blooms");
  garden.GatherProgressReward(0);
  expect(true, "its picture waits");
  garden.GatherWarehouseFlowerReward(seeds.front());
  expect(false, "all is taken");
  bloom(seeds.at(1));
  expect(true, "another flower blooms");
  SeasonSaveData other = garden.GetSaveData();
  other.getProgressRewardList = {0, 1};
  other.warehouseSaveData.GetFlowerInfo(seeds[1], false)->isGotReward = true;
  garden.MergeData(ToJson(other));
  expect(false, "another device has taken its rewards");
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  player.Wait(1);
  expect(ActivityKinds::GetBadge(CommonActivityType::season_dig) != 0, "the dig game has opened");
  static_cast<dig::ActivityMemoryData_SeasonDig&>(player.Game()).save.token = 3;
  player.Game().Store();
  player.Wait(1);
  expect(true, "shovels wait");
}

TEST(Garden, AppearsWhenTheNetworkIsBack)
{
  const LastingFolder folder;
  const DateTime day(2026, 12, 10, 15, 0, 0);
  int flower = 0;
  {
    Gardener player(day, {.dataFolder = folder.path});
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
    player.Enter();
    flower = player.GetShownFlower();
    player.Record().SowFlower(flower);
    player.Record().AddFlowerExp(flower, 40);
    EXPECT_EQ(DebugOptions::Do("AddTenActiveDay"), "");
    ASSERT_TRUE(player.GoHome());
  }
  bool isOffline = true;
  Gardener player(day.AddDays(1), {.dataFolder = folder.path}, [&] { HttpClient::SetOffline(isOffline); });
  ASSERT_TRUE(player.GoHome());
  player.Wait(5);
  EXPECT_FALSE(Entrances::Find("SeasonEntrance"));
  EXPECT_EQ(player.Record().GetFlowerData(flower)->Level, 2);
  HttpClient::SetOffline(false);
  ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("SeasonEntrance"); }, 60));
  player.Wait(3);  // waits until the pop-ups at the start have appeared
  ASSERT_TRUE(player.GoHome());
  player.Touch("SeasonEntrance");
  ASSERT_TRUE(player.WaitForWindow("SeasonMainWindow"));
  EXPECT_EQ(player.GetShownFlower(), flower);
  EXPECT_EQ(player.Record().GetFlowerData(flower)->Level, 2);
}

TEST(Garden, ComesBackWhenTheServerCorrectsItsTime)
{
  Gardener player(DateTime(2026, 12, 10, 15, 0, 0));
  ASSERT_TRUE(player.GoHome());
  EXPECT_EQ(DebugOptions::Do("AddTenActiveDay"), "");
  ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
  HttpClient::SetOffline(true);
  TimeManager::Instance()->UpdateTime(std::uint64_t(At(31, 23, 59, 30)));
  EXPECT_TRUE(player.WaitFor([&] { return !player.Season().CanShowEntrance(); }));
  HttpClient::SetOffline(false);  // the next answer contains the right time
  EXPECT_TRUE(player.WaitFor([&] { return player.Season().CanShowEntrance(); }, 60));
}

// Errors of the server, the package or the device's clock must not damage the garden. On the next normal day,
// it must be as before.
TEST(Garden, SurvivesServerPackageAndClockErrors)
{
  const LastingFolder folder;
  const DateTime day(2026, 12, 10, 15, 0, 0);
  const std::string manifest = "DIRazuza/QVX/Android/Season/Main/season8/manifest.json";
  const struct {
    const char* name;
    std::function<void(SampleServer&)> spoil;
    int daysAhead = 0;
    bool isOffline = false;
  } times[] = {
      {"a good day", [](SampleServer&) {}},
      {"refused", [](SampleServer& server) { server.AddFault({.path = "commonConfig", .status = 500}); }},
      {"cut",
       [](SampleServer& server) { server.AddFault({.path = "commonConfig", .body = "{\"data\": {\"le"}); }},
      {"empty",
       [](SampleServer& server) { server.AddFault({.path = "commonConfig", .body = "{\"data\": {}}"}); }},
      {"a damaged package", [&](SampleServer& server) { server.SetFile(manifest, "damaged"); }},
      {"a device clock far ahead", [](SampleServer&) {}, 90, true},
      {"another good day", [](SampleServer&) {}},
  };
  int nutrients = 0;
  for (const auto& [name, spoil, daysAhead, isOffline] : times) {
    SCOPED_TRACE(name);
    Gardener player(day.AddDays(daysAhead), {.dataFolder = folder.path},
                    [&, &spoil = spoil, &isOffline = isOffline] {
                      const auto server =
                          std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
                      spoil(*server);
                      HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
                      HttpClient::SetOffline(isOffline);
                    });
    ASSERT_TRUE(player.GoHome());
    if (std::string(name) == "a good day") {
      EXPECT_EQ(DebugOptions::Do("AddTenActiveDay"), "");
      ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
      player.Enter();
      player.Record().SowFlower(81);
      player.Record().AddFlowerExp(81, 40);
      player.Record().AddNpkCount(7, GetNpkWay::editor);
      nutrients = player.Record().GetNpkCount();
      ASSERT_TRUE(player.GoHome());
      continue;
    }
    player.Wait(8);
    EXPECT_EQ(player.Record().GetSaveData().currentSeasonId, 8);
    ASSERT_TRUE(player.Record().GetFlowerData(81));
    EXPECT_EQ(player.Record().GetFlowerData(81)->Level, 2);
    EXPECT_EQ(player.Record().GetNpkCount(), nutrients);
    if (std::string(name) == "another good day") {
      EXPECT_TRUE(player.WaitFor([&] { return player.Season().CanShowEntrance(); }, 20));
    }
  }
}
