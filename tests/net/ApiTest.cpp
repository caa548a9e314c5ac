#include <gtest/gtest.h>

#include <limits>

#include "engine/Clock.h"
#include "engine/HttpClient.h"
#include "framework/TimeManager.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataLoader.h"
#include "net/ServerRecords.h"
#include "tests/net/Site.h"

using namespace vessa;
using Result = NetLoadResponseType;

namespace {

class ApiTest : public testing::Test {
protected:
  // Notes whether a method has worked and what a look at its record tells.
  template <class T, class Look>
  auto Note(const std::string& method, Look look)
  {
    return [this, method, look](Result result, const T* data) {
      answers[method] = result == Result::Success && data && look(*data);
    };
  }
  auto Note(const std::string& method)
  {
    return [this, method](Result result) { answers[method] = result == Result::Success; };
  }
  Result Call(NetDataCall call)
  {
    Result result{};
    NetDataLoader::LoadNetConfigData(&site.owner, std::move(call), [&](const NetDataLoadResponse& response) {
      result = response.resultType;
    });
    EXPECT_EQ(result, Result::None) << "nobody is called while he asks";
    site.app.StepUntil([&] { return result != Result::None; }, 100);
    return result;
  }

  Site site;
  std::map<std::string, bool> answers;
};

// Listens to the records that go to everybody.
struct Listener : Tracked {
  Listener()
  {
    GameResponse::NetLoad::onFinishLoadFeatureConfig.Subscribe(this, &Listener::OnFeatures);
    GameResponse::NetLoad::onFinishLoadSelectSetConfig.Subscribe(this, &Listener::OnSets);
    GameResponse::NetLoad::onFinishLoadGroupConfig.Subscribe(this, &Listener::OnSwitches);
  }
  void OnFeatures(const FinishLoadFeatureConfigArgs& args) { features = args.featureList; }
  void OnSets(const FinishLoadSelectSetConfigArgs& args) { sets = args.setList; }
  void OnSwitches(const FinishLoadGroupConfigArgs& args) { switches = args.globalConfig; }

  std::vector<TempData_FeatureConfig> features;
  std::vector<TempData_SelectSetConfig> sets;
  std::map<std::string, std::string> switches;
};

}  // namespace

TEST_F(ApiTest, EachMethodIsAnswered)
{
  namespace Api = NetConfigDataLoader;
  const Listener listener;
  const auto owner = &site.owner;
  const DateTime today = DateTime::FromUnixSeconds(Clock::DeviceTime()).Date();
  Api::RequestGalleryPictureList(
      owner, {.picClassId = 0, .loadType = LoadType::RefreshAll, .startDate = today},
      Note<FinishLoadNetPictureDataListArgs>("gallery", [&](const auto& page) {
        const auto& newest = page.picList.front();
        return page.picList.size() >= 24 && newest.picUnlockDate == today && !newest.picNpic.md5.empty();
      }));
  Api::RequestDailyPictureList(owner, today, today.AddDays(-31), LoadType::RefreshAll,
                               Note<FinishLoadDailyPictureListArgs>("getDailyList", [](const auto& page) {
                                 return page.picList.size() == 32;
                               }));
  Api::RequestMultiPictureConfig(owner, {"panda", "nobody", "koi"}, MultiPicFromType::GotoPic,
                                 Note<FinishLoadPictureConfigArgs>("getTargetPicList", [](const auto& list) {
                                   return list.picList.size() == 2;
                                 }));
  Api::RequestFeatureConfig(owner, 0, LoadType::RefreshAll, Note("getFeatureConfig"));
  Api::RequestTargetFeatureConfig(owner, "deep-sea", Note("getTargetFeatureConfig"));
  Api::RequestSelectSetConfig(owner, 0, LoadType::RefreshAll, Note("collection"));
  Api::RequestTargetSelectSetConfig(owner, "glass", Note("findCollection"));
  Api::RequestGalleryRecomHotConfig(owner,
                                    Note<TempData_GalleryRecomHotConfig>("recommendHot", [](const auto& hot) {
                                      return hot.param->rvPosition.size() == 2 &&
                                             hot.param->conditions.size() == 1 && hot.picList.size() == 2;
                                    }));
  Api::RequestRecommendPictureList(owner, "panda", RecommendDataType::tag,
                                   Note<FinishLoadRecommendPictureArgs>("recommend", [](const auto& list) {
                                     return list.picList.size() > 5;
                                   }));
  Api::RequestCustomRecommendData(
      owner, {"panda"}, Note<FinishLoadPersonalRecommendDataArgs>("customRecommend", [](const auto& list) {
        return list.picList.size() > 5;
      }));
  Api::RequestGroupId(owner,
                      [&](Result, int groupId) { answers["groupId"] = groupId >= 0 && groupId < 100; });
  Api::RequestPlayerGroupConfig(owner, Note("getGroupConfig"));
  Api::RequestLanguageConfig(owner, SystemLanguage{}, "-1", false, Note("getLanguage"));
  Api::RequestCommentConfig(
      owner, Note<TempData_CommentConfig>("guideComment", [](const auto& config) { return config.flag; }));
  Api::RequestFAQConfig(owner, [&](const auto& entries) { answers["faq"] = entries.size() == 2; });
  Api::RequestEventConfig(owner, LoadType::RefreshAll, Note("getNewsConfig"));
  Api::RequestBannerConfig(owner, Note("getBannerConfig"));
  Api::RequestBulletinConfig(owner, Note<FinishLoadBulletinConfigArgs>("alert", [](const auto& list) {
                               return !list.bulletinList.at(0).assetUrl.img_bg.md5.empty();
                             }));
  Api::RequestFacebookPicConfig(owner, "welcome", Note("getDeeplinkPicConfig"));
  Api::SendRedeemingRewardConfirmMsg(owner, "welcome", nullptr, Note("recordDeeplinkReward"));
  Api::RequestFlipCardConfig(owner, Note<FinishLoadFlipCardRequestArgs>("flip", [](const auto& list) {
                               return list.flipCardConfigList.at(0).picList.size() == 4;
                             }));
  Api::RequestSeasonConfig(owner, [&](const auto* seasons) {
    answers["commonConfig"] = seasons->list.at(0).content.season_number == 1;
  });
  Api::RequestCommonActivityConfig(owner, "activityCommon", [&](bool success, const std::string& json) {
    answers["activityCommon"] = success && json.starts_with("{");
  });
  Api::CounterSum(owner, CounterReportType::activity_common, "egg",
                  Note<TempData_CounterSum>("counterSum", [](const auto& sum) { return sum.cnt == 0; }));
  Api::CounterReport(
      owner, CounterReportType::activity_common, "other egg", 3,
      Note<TempData_CounterReport>("counterReport", [](const auto& sum) { return sum.cnt == 3; }));
  Api::RequestAdStrategyConfig(owner, Note<TempData_AdStragetyConfig>("adStrategy", [](const auto& list) {
                                 return list.configs.size() == 1;
                               }));
  Api::RequestUserInstallCampaign(
      owner, Note<TempData_UserInstallCampaignInfo>(
                 "userCampaign", [](const auto& info) { return info.installSource == "organic"; }));

  site.app.StepUntil([&] { return answers.size() == 27; });
  EXPECT_EQ(answers.size(), 27u);
  for (const auto& [method, isGood] : answers)
    EXPECT_TRUE(isGood) << method;
  ASSERT_EQ(listener.features.size(), 4u);
  EXPECT_EQ(listener.features[1].rewardPicName, "birthday-cake");
  EXPECT_EQ(listener.features[2].type, FeatureThemeType::Books);
  EXPECT_EQ(listener.sets.size(), 2u);
  EXPECT_NE(listener.switches.at("tagid").find("Mandalas,19"), std::string::npos);
}

TEST_F(ApiTest, PostsOfOneFrameGetTheirOwnAnswers)
{
  int answered = 0, total = 0;
  std::string found;
  for (int i = 0; i < 100; ++i) {
    NetConfigDataLoader::CounterReport(&site.owner, CounterReportType::activity_common, "egg", 1,
                                       [&](Result, const TempData_CounterReport* report) {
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
  NetConfigDataLoader::RequestTargetSelectSetConfig(&site.owner, "bright", {});
  site.app.StepUntil([&] { return answered == 100 && sets.ids.size() > 10; });
  EXPECT_EQ(total, 100);
  EXPECT_TRUE(sets.ids == "glass bright " || sets.ids == "bright glass ") << sets.ids;
}

TEST_F(ApiTest, AMethodWithoutDataRestsForFiveMinutes)
{
  const NetDataCall news{.method = "getNewsConfig", .isNeedCheck = true};
  const std::string empties[] = {R"({"data": {}})", R"({"data": []})",
                                 R"({"errorCode": 0, "data": {"a": 1}})", "no JSON", ""};
  for (const std::string& empty : empties) {
    site.server->AddFault({.path = "getNewsConfig", .times = 1, .status = 200, .body = empty});
    EXPECT_EQ(Call(news), Result::JsonDataError) << empty;
    EXPECT_EQ(Call(news), Result::MethodIsCooling);
    EXPECT_EQ(site.server->TakeLog().size(), 1u);
    site.app.Step(301);
  }
  site.server->AddFault(
      {.path = "getNewsConfig", .times = 1, .status = 200, .body = R"({"errorCode": 0, "data": {"a": 1}})"});
  EXPECT_EQ(Call({.method = "getNewsConfig"}), Result::Success) << "unchecked, any data counts";
}

TEST_F(ApiTest, AsksOnceMoreForWhatIsNoJson)
{
  site.server->AddFault({.path = "groupId", .status = 200, .body = "<html>"});
  EXPECT_EQ(Call({.method = "groupId", .isPost = true, .asksTwice = true}), Result::JsonDataError);
  EXPECT_EQ(site.server->TakeLog().size(), 2u);
}

TEST_F(ApiTest, ReadsWhatTheServerHasEncrypted)
{
  site.server->AddFault({.path = "guideComment", .encrypts = true});
  bool flag = false;
  NetConfigDataLoader::RequestCommentConfig(
      &site.owner, [&](Result, const TempData_CommentConfig* config) { flag = config && config->flag; });
  site.app.StepUntil([&] { return flag; });
  EXPECT_TRUE(flag);
}

TEST_F(ApiTest, TakesTheServersTimeUnlessItIsNone)
{
  site.server->AddFault({.path = "a", .status = 200, .body = R"({"utcTime": 1741000000, "data": 1})"});
  site.server->AddFault({.path = "b", .status = 200, .body = R"({"utcTime": 99999999999999999, "data": 1})"});
  Call({.method = "a"});
  const std::int64_t time = TimeManager::Instance()->GetTimeSecond();
  EXPECT_NEAR(double(time), 1741000000, 2);
  Call({.method = "b"});
  EXPECT_NEAR(double(TimeManager::Instance()->GetTimeSecond()), double(time), 2);
}

TEST_F(ApiTest, TheServerRefusesWrongCalls)
{
  EXPECT_EQ(Call({.method = ""}), Result::MethodIsNull);
  EXPECT_EQ(Call({.method = "gallery"}), Result::Unknown) << "a POST";
  EXPECT_EQ(Call({.method = "guideComment", .version = "v2"}), Result::Unknown);
  EXPECT_EQ(Call({.method = "guideComment"}), Result::Unknown) << "without parameters";
  for (const SampleRequest& request : site.server->TakeLog())
    EXPECT_EQ(request.status, 400);
  HttpClient::SetOffline(true);
  EXPECT_EQ(Call({.method = "guideComment"}), Result::NoNetwork);
}
