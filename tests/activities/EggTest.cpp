#include <algorithm>
#include <limits>

#include "activities/common/ActivityKinds.h"
#include "activities/common/CommonActivityDataProxy.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "framework/time/TimeManager.h"
#include "tests/activities/ActivitySite.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

constexpr char table[] = R"({
  "eggGlobalLevelConfigs": [
    {"id": "1", "targetGlobleToken": 100, "targetUserToken": 5, "rewards": {"normal": [{"type": 0, "count": 2}]}},
    {"id": "2", "targetGlobleToken": 500, "targetUserToken": 12, "rewards": {"normal": [{"type": 2, "count": 1}]}}],
  "eggUserLevelConfigs": [
    {"id": "a", "targetToken": 6, "rewards": {"normal": [{"type": 0, "count": 1}, {"type": 1, "count": 3}]}},
    {"id": "b", "targetToken": 20}],
  "eggTaskConfig": {"token_pic": 4, "token_useProp": 1, "token_watchAd": 3, "dayMaxCount_useProp": 2,
                    "dayMaxCount_watchAd": 2, "cdSeconds_watchAd": 60}})";

// Runs the egg event with a small table, which the test serves as its package.
struct EggEventData : testing::Test {
  void Start(const std::string& settings = "")
  {
    site.Serve("egg", {{"tables/EggActivityConfigData.json", table}});
    site.Name(
        {{.type = "egg", .id = 7, .start = noon.AddDays(-1), .end = noon.AddDays(3), .settings = settings}});
    player = std::make_unique<Player>(PlayerOptions(), [this] {
      Clock::SetDeviceTime(noon.ToUnixSeconds(), 0);
      site.Connect();
      ActivityKinds::Add<EggActivityMemoryData>(
          {.type = CommonActivityType::egg, .saveKey = "eggSaveData", .table = "EggActivityConfigData"});
    });
    ASSERT_TRUE(player->WaitFor([] { return ActivityKinds::Find<EggActivityMemoryData>(); }, 100));
  }
  static EggActivityMemoryData& Eggs() { return *ActivityKinds::Find<EggActivityMemoryData>(); }
  int CountRequests(const std::string& method) const
  {
    const auto log = site.server->TakeLog();
    return int(std::ranges::count_if(
        log, [&](const SampleRequest& request) { return request.path.find(method) != std::string::npos; }));
  }

  ActivitySite site;
  std::unique_ptr<Player> player;
};

}  // namespace

TEST_F(EggEventData, LimitsDailyEggsAndHandsThemInOnce)
{
  Start();
  EXPECT_EQ(Eggs().save.token, 5);
  EXPECT_EQ(Eggs().GetBadge(), -1);
  for (int i = 0; i < 3; ++i)
    Eggs().OnPropUsed();
  EXPECT_EQ(Eggs().save.token, 7);
  Eggs().OnPictureFinished();
  EXPECT_EQ(Eggs().save.token, 11);
  const auto tasks = Eggs().GetTokenTasks();
  EXPECT_EQ(tasks[1].getState().look, TokenTask::Look::Done);
  Eggs().save.eggTaskInfo.lastWatchAdTimeTick = TimeManager::GetCurrentTimeTick() - 20;
  EXPECT_EQ(tasks[2].getState().caption, "40s");

  EXPECT_TRUE(Eggs().TryToSubmitToken());
  EXPECT_FALSE(Eggs().TryToSubmitToken());
  EXPECT_EQ(Eggs().save.currentTokenInfo.userToken, 11);
  EXPECT_TRUE(player->WaitFor([] { return Eggs().save.currentTokenInfo.globalToken >= 11; }));
  EXPECT_EQ(CountRequests("counterReport"), 1);
  Eggs().SyncCurrentShowToken(100000, 8);
  EXPECT_EQ(Eggs().save.currentTokenInfo.userToken_show, 8);
  EXPECT_EQ(Eggs().save.currentTokenInfo.globalToken_show, 0);

  player->App().Step(13 * 3600);
  player->Wait(2);
  EXPECT_EQ(tasks[1].getState().left, 2);
}

TEST_F(EggEventData, PaysEachReachedLevelOnce)
{
  Start();
  Eggs().save.currentTokenInfo = {.globalToken = 600, .userToken = 7};
  Eggs().save.token = 0;
  EXPECT_EQ(Eggs().GetBadge(), -1);
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  EXPECT_TRUE(Eggs().TayToGatherGlobalReward("1"));
  EXPECT_FALSE(Eggs().TayToGatherGlobalReward("1"));
  EXPECT_FALSE(Eggs().TayToGatherGlobalReward("2")) << "the player has too few of his own";
  EXPECT_TRUE(Eggs().TayToGatherUserReward("a"));
  EXPECT_FALSE(Eggs().TayToGatherUserReward("b"));
  EXPECT_FALSE(Eggs().TayToGatherUserReward(""));
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 3);
  EXPECT_EQ(Eggs().GetBadge(), 0);
}

// The server's total for all players may be missing, late or wrong. The player's own levels must still work.
TEST_F(EggEventData, PaysThePlayersOwnLevelsWithoutTheServersTotal)
{
  const auto answer = [](const std::string& data) {
    return SampleFault{.path = "counter", .body = "{\"errorCode\": 0, \"data\": " + data + "}"};
  };
  const struct {
    const char* name;
    SampleFault fault;
  } cases[] = {{"refuses", {.path = "counter", .refuses = true}},
               {"fails", {.path = "counter", .status = 500}},
               {"hangs", {.path = "counter", .delay = std::numeric_limits<double>::infinity()}},
               {"late", {.path = "counter", .delay = 8}},
               {"cut", {.path = "counter", .cutAfter = 20}},
               {"less", answer(R"({"success": 1, "cnt": 90})")},
               {"negative", answer(R"({"success": 1, "cnt": -2000000000})")},
               {"too much", answer(R"({"success": 1, "cnt": 99999999999999999999999})")},
               {"a word", answer(R"({"success": "yes", "cnt": "many"})")},
               {"a list", answer("[1, 2]")},
               {"nothing", {.path = "counter", .body = ""}}};
  Start();
  Eggs().save.currentTokenInfo.globalToken = 400;
  int own = 0;
  for (const auto& [name, fault] : cases) {
    SCOPED_TRACE(name);
    Eggs().save.currentTokenInfo.lastUpdateTimeTick = 0;
    Eggs().save.userLevelInfos.clear();
    site.server->AddFault(fault);
    site.server->TakeLog();
    own += Eggs().save.token;
    EXPECT_TRUE(Eggs().TryToSubmitToken());
    for (int i = 0; i < 20; ++i) {
      Eggs().CheckToRequestCurrentToken();
      player->Wait(0.5f);
    }
    if (fault.delay > 0) {  // the game may send only one request for the total at a time
      EXPECT_LE(CountRequests("counterSum"), 2);
    }
    EXPECT_EQ(Eggs().save.currentTokenInfo.userToken, own);
    EXPECT_GE(Eggs().save.currentTokenInfo.globalToken, 400);
    EXPECT_EQ(Eggs().TayToGatherUserReward("a").has_value(), own >= 6);
    Eggs().OnPictureFinished();
    site.server->ClearFaults();
    player->Wait(70);  // long enough for the next request to succeed
  }
}

TEST_F(EggEventData, StopsRequestingTheTotalAfterTheEnd)
{
  Start();
  site.server->AddFault({.path = "counterSum", .status = 500});
  Eggs().save.currentTokenInfo.lastUpdateTimeTick = 0;
  Eggs().CheckToRequestCurrentToken();
  player->Wait(70);
  EXPECT_GT(CountRequests("counterSum"), 0);
  player->App().Step(3 * 24 * 3600);
  ASSERT_TRUE(player->WaitFor([] { return !ActivityKinds::Find<EggActivityMemoryData>(); }));
  site.server->TakeLog();
  player->Wait(130);
  EXPECT_EQ(CountRequests("counterSum"), 0);
}

TEST(EggEvent, IgnoresInvalidLevelsFromTheServer)
{
  const struct {
    const char* levels;
    bool isLadder;
  } cases[] = {
      {R"([{"id": "1", "targetGlobleToken": 9}, {"id": "2", "targetGlobleToken": 9, "targetUserToken": 1}])",
       true},
      {R"([{"id": "1", "targetGlobleToken": 9}, {"id": "2", "targetGlobleToken": 8}])", false},
      {R"([{"id": "1", "targetUserToken": 9}, {"id": "2", "targetGlobleToken": 8}])", false},
      {R"([{"id": "1"}, {"id": "1", "targetGlobleToken": 8}])", false},
      {R"([{"targetGlobleToken": 8}])", false},
      {R"([{"id": "1", "targetGlobleToken": -8}])", false},
      {R"([{"id": "1", "targetGlobleToken": 9}, {"id": "2", "targ)", false},
      {"[]", false}};
  for (const auto& [levels, isLadder] : cases) {
    SCOPED_TRACE(levels);
    const Application app;
    RegisterModules();
    EggActivityMemoryData eggs;
    EXPECT_TRUE(eggs.ReadSettings("{\"globalLevelConfigs\": " + std::string(levels) + "}"));
    EXPECT_TRUE(eggs.MergeGameConfig(table));
    EXPECT_EQ(eggs.GetGlobalLevels()[0].targetGlobleToken, isLadder ? 9 : 100) << "ours holds";
  }
  EXPECT_EQ(GetLevelProgress(5, {}, 10), 0.5f);
  EXPECT_EQ(GetLevelProgress(16, 10, 21), 0.5f);
  EXPECT_EQ(GetLevelProgress(99, 10, 21), 1);
  EXPECT_EQ(GetLevelProgress(10, 10, 11), 0);
  EXPECT_EQ(GetLevelProgress(11, 10, 11), 1);
}

// Uses the tables that are shipped to players. Finishing one picture a day is enough for the player's own
// levels.
TEST(EggEvent, AllLevelsCanBeReachedInTime)
{
  for (const int day : {11, 12, 13, 14}) {  // day of the round that begins on 9 March 2026
    SCOPED_TRACE(day);
    Player player(
        {}, [&] { Clock::SetDeviceTime(DateTime(2026, 3, 8, 12, 0, 0).AddDays(day).ToUnixSeconds(), 0); });
    CommonActivityDataProxy::Get()->AddConfig(
        {.type = CommonActivityType::egg,
         .id = 572,
         .startDt = DateTime(2026, 3, 9),
         .endDt = DateTime(2026, 3, 23),
         .trigger = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 0}])",
         .asset = "v1"});
    ASSERT_TRUE(player.WaitFor([] { return ActivityKinds::Find<EggActivityMemoryData>(); }, 100));
    EggActivityMemoryData& eggs = *ActivityKinds::Find<EggActivityMemoryData>();
    EXPECT_TRUE(player.WaitFor([&] { return eggs.save.currentTokenInfo.globalToken > 0; }));
    EXPECT_EQ(eggs.save.currentTokenInfo.globalToken >= eggs.GetGlobalLevels().back().targetGlobleToken,
              day >= 12);
    for (int i = 0; i < day; ++i)
      eggs.OnPictureFinished();
    eggs.TryToSubmitToken();
    const int own = eggs.save.currentTokenInfo.userToken;
    EXPECT_EQ(eggs.GetUserLevels().back().IsFinish(own), day == 14);
    EXPECT_EQ(eggs.GetGlobalLevels().back().targetUserToken <= own, day == 14)
        << "nor is he kept from the world's";
  }
}
