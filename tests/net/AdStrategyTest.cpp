#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PlayerDataProxy.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "net/NetAdStrategyDataProxy.h"
#include "tests/net/Site.h"

using namespace vessa;
using namespace vessa::NetDataHelper;

namespace {

JsonValue MakeStrategy(int id, const std::string& conditions, const std::string& ads)
{
  return JsonValue(JsonValue::Object{{"id", id}, {"user_json", conditions}, {"ad_json", ads}});
}

// Strategies 1, 3 and 4 apply to the player, although 4 is damaged. Strategy 2 is for other players, and 5
// has a condition with an unknown operator.
const JsonValue::List strategies = {
    MakeStrategy(1, "",
                 R"({"inter": [{"rule": "inter_cd", "value": 90}, {"rule": "inter_max", "value": 5}],
                     "warm": [{"rule": "warm_boot_inter_day", "value": 2}], "unit_id": {"iv": "a", "rv": "b"}})"),
    MakeStrategy(2,
                 R"([{"logic": "and", "content": [{"field": "u_colored_count", "op": ">", "value": 99}]}])",
                 R"({"inter": [{"rule": "inter_cd", "value": 1}], "open_inter": 1})"),
    MakeStrategy(
        3, R"([{"logic": "and", "content": [{"field": "u_install_network", "op": "=", "value": "SPRING"}]}])",
        R"({"inter": [{"rule": "inter_cd", "value": 30}, {"rule": "inter_cd", "value": 40}],
                     "video": [{"rule": "show_hint_times", "value": "x"}], "unit_id": {"rv": "c"}})"),
    MakeStrategy(4, "[{", R"({"warm": [)"),
    MakeStrategy(5, R"([{"logic": "and", "content": [{"field": "lifeday", "op": "?", "value": 1}]}])", "{}"),
};

void AnswerAdStrategy(const JsonValue::List& sent, double delay = 0)
{
  JsonValue answer;
  answer.Set("data", sent);
  HostServer(MakeContent(10))->AddFault({.path = "adStrategy", .delay = delay, .body = ToJson(answer)});
}

struct Listener : Tracked {
  void OnChange() { ++changes; }
  int changes = 0;
};

}  // namespace

TEST(AdStrategies, LaterMatchingOnesOverrideEarlierOnes)
{
  const LastingFolder folder;
  for (const bool isOnline : {true, false}) {
    SCOPED_TRACE(isOnline);
    Application app({.dataFolder = folder.path});
    Settings::Set("install-attribution", R"({"network": "Spring", "campaign": "Cats"})");
    AnswerAdStrategy(strategies);
    HttpClient::SetOffline(!isOnline);
    StartGame(app);
    StepFor(app, 2);
    GameResponse::Common::onDataInitFinish.Raise({});
    EXPECT_EQ(NetAdStrategyDataProxy::Get()->GetApplyStrategyList(), "1,3,4");
    EXPECT_EQ(GetAdStrategy_InterAdCoolDown(), 40);
    EXPECT_EQ(GetAdStrategy_InterAdMaxCount(), 5);
    EXPECT_EQ(GetAdStrategy_WarmBootStartDay(), 2);
    EXPECT_EQ(GetAdStrategy_WarmBootMaxCount(), notSet);
    EXPECT_EQ(GetAdStrategy_RewardHint_ShowCount(), 0);
    EXPECT_FALSE(GetAdStrategy_InterAdForceOpen());
    EXPECT_EQ(GetAdStrategy_RewardAdUnitId(), "") << "that of the last one, though it names none";
  }
}

TEST(AdStrategies, NoLongerApplyWhenTheServerRemovesThem)
{
  const LastingFolder folder;
  for (const bool isDropped : {false, true}) {
    Application app({.dataFolder = folder.path});
    AnswerAdStrategy(isDropped ? JsonValue::List() : strategies, isDropped ? 3 : 0);
    StartGame(app);
    StepFor(app, 1);
    GlobalData::OfThisRun().dataInitFinished = true;
    GameResponse::Common::onDataInitFinish.Raise({});
    EXPECT_EQ(GetAdStrategy_InterAdMaxCount(), 5);
    Listener listener;
    GameResponse::Common::onNetAdStrategyChanged.Subscribe(&listener, &Listener::OnChange);
    StepFor(app, 4);
    EXPECT_EQ(GetAdStrategy_InterAdMaxCount(), isDropped ? notSet : 5);
    EXPECT_EQ(listener.changes, isDropped);
  }
}

TEST(AdStrategies, CountPicturesThatWereFinishedOnOtherDevices)
{
  const LastingFolder folder;
  Application app({.dataFolder = folder.path});
  AnswerAdStrategy({MakeStrategy(
      1, R"([{"logic": "and", "content": [{"field": "u_colored_count", "op": ">", "value": 0}]}])", "{}")});
  StartGame(app);
  StepFor(app, 2);
  GameResponse::Common::onDataInitFinish.Raise({});
  EXPECT_EQ(NetAdStrategyDataProxy::Get()->GetApplyStrategyList(), "0");
  PlayerDataProxy::Get()->SaveFinishedPicBySync(DataHelper::GetBuiltinPicList()->front(), "1000");
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
  EXPECT_EQ(NetAdStrategyDataProxy::Get()->GetApplyStrategyList(), "1");
}
