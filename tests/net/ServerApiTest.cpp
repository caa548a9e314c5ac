#include <gtest/gtest.h>

#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "framework/time/TimeManager.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataLoader.h"
#include "net/ServerRecords.h"
#include "server/HttpListener.h"
#include "tests/net/ApiCalls.h"
#include "tests/net/Site.h"

using namespace vessa;
using LoadResult = NetLoadResponseType;

namespace {

class ServerApiTest : public testing::Test {
protected:
  LoadResult Call(NetDataCall call)
  {
    LoadResult result{};
    NetDataLoader::LoadNetConfigData(&site.owner, std::move(call), [&](const NetDataLoadResponse& response) {
      result = response.resultType;
    });
    EXPECT_EQ(result, LoadResult::None) << "nobody is called while he asks";
    site.app.StepUntil([&] { return result != LoadResult::None; }, 100);
    return result;
  }

  Site site;
};

// Records the collections, sets, switches and texts that the game publishes through events.
struct ApiListener : Tracked {
  ApiListener()
  {
    GameResponse::NetLoad::onFinishLoadFeatureConfig.Subscribe(this, &ApiListener::OnFeatures);
    GameResponse::NetLoad::onFinishLoadSelectSetConfig.Subscribe(this, &ApiListener::OnSets);
    GameResponse::NetLoad::onFinishLoadGroupConfig.Subscribe(this, &ApiListener::OnSwitches);
    GameResponse::NetLoad::onFinishLoadLanguageConfig.Subscribe(this, &ApiListener::OnTexts);
  }
  void OnFeatures(const FinishLoadFeatureConfigArgs& args) { features = args.featureList; }
  void OnSets(const FinishLoadSelectSetConfigArgs& args) { sets = args.setList; }
  void OnSwitches(const FinishLoadGroupConfigArgs& args) { switches = args.globalConfig; }
  void OnTexts(const FinishLoadLanguageConfigArgs& args) { texts = args.config->dic; }

  std::vector<TempData_FeatureConfig> features;
  std::vector<TempData_SelectSetConfig> sets;
  std::map<std::string, std::string> switches, texts;
};

}  // namespace

TEST_F(ServerApiTest, EveryMethodReturnsDataInProcessAndOverHttp)
{
  const HttpListener listener([this](const HttpRequest& request) { return site.server->Answer(request); });
  for (const std::string& host : {std::string("api.vessa.test"), listener.GetHost()}) {
    Settings::Set("api-host", host);
    const ApiListener heard;
    std::map<std::string, bool> answers;
    for (const ApiCall& call : apiCalls)
      call.send(&site.owner, [&answers, &call](bool isGood) { answers[call.method] = isGood; });
    site.app.StepUntil([&] { return answers.size() == apiCalls.size(); });
    EXPECT_EQ(answers.size(), 27u);
    for (const auto& [method, isGood] : answers)
      EXPECT_TRUE(isGood) << method << " from " << host;
    ASSERT_EQ(heard.features.size(), 10u);
    EXPECT_EQ(heard.features[2].rewardPicName, "warm-dragon");
    EXPECT_EQ(heard.features[2].type, FeatureThemeType::Books);
    EXPECT_EQ(heard.sets.size(), 10u);
    EXPECT_NE(heard.switches.at("tagid").find("Mandalas,19"), std::string::npos);
    EXPECT_EQ(heard.texts.at("owl.1.title"), "Wide awake") << "English, as this language has no texts";
  }
}

TEST_F(ServerApiTest, SimultaneousCallsGetTheirOwnAnswers)
{
  int answered = 0, total = 0;
  std::string found;
  for (int i = 0; i < 100; ++i) {
    NetConfigDataLoader::CounterReport(&site.owner, CounterReportType::activity_common, "egg", 1,
                                       [&](LoadResult, const TempData_CounterReport* report) {
                                         ++answered;
                                         total = std::max(total, report->cnt);
                                       });
  }
  struct Sets : Tracked {
    void OnSet(const FinishLoadTargetSelectSetConfigArgs& args) { ids += args.setConfig->id + " "; }
    std::string ids;
  } sets;
  GameResponse::NetLoad::onFinishLoadTargetSelectSetConfig.Subscribe(&sets, &Sets::OnSet);
  NetConfigDataLoader::RequestTargetSelectSetConfig(&site.owner, "glass", {});
  NetConfigDataLoader::RequestTargetSelectSetConfig(&site.owner, "fair", {});
  site.app.StepUntil([&] { return answered == 100 && sets.ids.size() == 11; });
  EXPECT_EQ(total, 100);
  EXPECT_TRUE(sets.ids == "glass fair " || sets.ids == "fair glass ") << sets.ids;
}

TEST_F(ServerApiTest, PausesMethodsWithoutDataForFiveMinutes)
{
  const NetDataCall news{.method = "getNewsConfig", .isNeedCheck = true};
  const std::string empties[] = {R"({"data": {}})", R"({"data": []})",
                                 R"({"errorCode": 0, "data": {"a": 1}})", "no JSON", ""};
  for (const std::string& empty : empties) {
    site.server->AddFault({.path = "getNewsConfig", .times = 1, .status = 200, .body = empty});
    EXPECT_EQ(Call(news), LoadResult::JsonDataError) << empty;
    EXPECT_EQ(Call(news), LoadResult::MethodIsCooling);
    EXPECT_EQ(site.server->TakeLog().size(), 1u);
    site.app.Step(301);
  }
  site.server->AddFault(
      {.path = "getNewsConfig", .times = 1, .status = 200, .body = R"({"errorCode": 0, "data": {"a": 1}})"});
  EXPECT_EQ(Call({.method = "getNewsConfig"}), LoadResult::Success) << "unchecked, any data counts";
}

TEST_F(ServerApiTest, RejectsAnswersLargerThan16Megabytes)
{
  const auto answer = [this](std::size_t megabytes) {
    const std::string filler(megabytes << 20, ' ');
    site.server->AddFault({.path = "getNewsConfig",
                           .times = 1,
                           .status = 200,
                           .body = R"({"errorCode": 0, "data": {"a": 1}})" + filler});
    return Call({.method = "getNewsConfig", .canRetry = false});
  };
  EXPECT_EQ(answer(15), LoadResult::Success);
  EXPECT_NE(answer(17), LoadResult::Success);
}

TEST_F(ServerApiTest, RetriesOnceIfTheAnswerIsNotJson)
{
  site.server->AddFault({.path = "groupId", .status = 200, .body = "<html>"});
  EXPECT_EQ(Call({.method = "groupId", .isPost = true, .asksTwice = true}), LoadResult::JsonDataError);
  EXPECT_EQ(site.server->TakeLog().size(), 2u);
}

TEST_F(ServerApiTest, ReadsEncryptedAnswers)
{
  site.server->AddFault({.path = "guideComment", .encrypts = true});
  bool flag = false;
  NetConfigDataLoader::RequestCommentConfig(
      &site.owner, [&](LoadResult, const TempData_CommentConfig* config) { flag = config && config->flag; });
  site.app.StepUntil([&] { return flag; });
  EXPECT_TRUE(flag);
}

TEST_F(ServerApiTest, UsesOnlyValidServerTimes)
{
  site.server->AddFault({.path = "a", .status = 200, .body = R"({"utcTime": 1741000000, "data": 1})"});
  site.server->AddFault({.path = "b", .status = 200, .body = R"({"utcTime": 99999999999999999, "data": 1})"});
  Call({.method = "a"});
  const std::int64_t time = TimeManager::Instance()->GetTimeSecond();
  EXPECT_NEAR(double(time), 1741000000, 2);
  Call({.method = "b"});
  EXPECT_NEAR(double(TimeManager::Instance()->GetTimeSecond()), double(time), 2);
}

// The server answered before the window was minimised, but the game reads the answer eight hours later. The
// game's clock must not be set back to the time in the answer.
TEST_F(ServerApiTest, LateAnswersDoNotSetTheClockBack)
{
  constexpr double evening = 1741000000, night = 8 * 3600;
  site.server->AddFault({.path = "a", .status = 200, .body = R"({"utcTime": 1741000000, "data": 1})"});
  const auto sleepOver = [&] {
    bool isAnswered = false;
    NetDataLoader::LoadNetConfigData(&site.owner, {.method = "a"}, [&](auto&) { isAnswered = true; });
    site.app.Step();
    site.app.SetPaused(true);
    site.app.Step(night);
    site.app.SetPaused(false);
    site.app.StepUntil([&] { return isAnswered; });
    return double(TimeManager::Instance()->GetTimeSecond());
  };
  EXPECT_NEAR(sleepOver(), evening + night, 2) << "the first answer, so it counts";
  EXPECT_NEAR(sleepOver(), evening + 2 * night, 2);
}

TEST_F(ServerApiTest, InvalidCallsAreRejected)
{
  EXPECT_EQ(Call({.method = ""}), LoadResult::MethodIsNull);
  EXPECT_EQ(Call({.method = "gallery"}), LoadResult::Unknown) << "a POST";
  EXPECT_EQ(Call({.method = "guideComment", .version = "v2"}), LoadResult::Unknown);
  EXPECT_EQ(Call({.method = "guideComment"}), LoadResult::Unknown) << "without parameters";
  for (const SampleRequest& request : site.server->TakeLog())
    EXPECT_EQ(request.status, 400);
  HttpClient::SetOffline(true);
  EXPECT_EQ(Call({.method = "guideComment"}), LoadResult::NoNetwork);
}
