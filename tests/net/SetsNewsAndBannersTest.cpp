#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetBannerConfig.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetEventConfig.h"
#include "net/NetSelectSetConfig.h"
#include "net/ServerRecords.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

NetLoadResponseType Wait(Application& app,
                         const std::function<void(const Tracked*, NetConfigDataLoadHelper::Answer)>& load)
{
  const Tracked owner;
  NetLoadResponseType result{};
  load(&owner, [&](NetLoadResponseType answer) { result = answer; });
  app.StepUntil([&] { return result != NetLoadResponseType::None; });
  return result;
}

}  // namespace

TEST(SetsNewsAndBanners, AreAvailableOffline)
{
  const LastingFolder folder;
  for (const bool isOffline : {false, true}) {
    Application app({.dataFolder = folder.path});
    HostServer(MakeContent(isOffline ? 0 : -1));
    HttpClient::SetOffline(isOffline);
    GlobalData::activeDayCount = 3;  // the sample server sends banners from the third day on
    StartGame(app);
    StepFor(app, 3);
    const auto sets = NetDataHelper::GetSelectSetConfigList();
    ASSERT_GE(sets.size(), 2u);
    EXPECT_EQ(sets[0], NetDataHelper::GetSelectSetConfig(sets[0]->id));
    for (const std::string& name : sets[0]->picList)
      EXPECT_TRUE(DataHelper::GetPicDataWithType(name, DataHelper::PicTypeInUI::selectSet)) << name;
    EXPECT_EQ(NetDataHelper::GetSelectSetFinishProgress(sets[0], false),
              Vec2Int(0, int(sets[0]->picList.size())));
    EXPECT_FALSE(NetDataHelper::IsSelectSetListEnd()) << "there is a second page";
    ASSERT_TRUE(NetDataHelper::GetNetEventConfigs());
    ASSERT_TRUE(NetDataHelper::GetNetBannerConfigs());
    for (const std::string& image : {sets[0]->listPic, NetDataHelper::GetNetEventConfigs()->front().picId,
                                     NetDataHelper::GetNetBannerConfigs()->front().picId})
      EXPECT_FALSE(NetAssetDataProxy::Get()->GetUiImageUrl(image).empty()) << image;
  }
}

TEST(PictureSets, AreLoadedPageByPageOrIndividually)
{
  using namespace NetConfigDataLoadHelper;
  Site site;
  StartGame(site.app);
  EXPECT_EQ(Wait(site.app, &LoadEventConfigByScrollUp), NetLoadResponseType::DataIsEnd);
  EXPECT_EQ(Wait(site.app, &LoadEventConfigByPullDown), NetLoadResponseType::Success);
  StepFor(site.app, 3);
  EXPECT_EQ(Wait(site.app, &LoadSelectSetConfigByScrollUp), NetLoadResponseType::Success);
  EXPECT_EQ(Wait(site.app, &LoadSelectSetConfigByScrollUp), NetLoadResponseType::DataIsEnd);

  const std::size_t listed = NetDataHelper::GetSelectSetConfigList().size();
  TempData_SelectSetConfig set{.id = "alone"};
  set.pics.emplace_back().picName = "x";
  set.pics.emplace_back().picName = "y";
  const auto send = [&] {
    GameResponse::NetLoad::onFinishLoadTargetSelectSetConfig.Raise(
        {std::make_shared<TempData_SelectSetConfig>(set)});
  };
  send();
  set.pics.pop_back();
  send();
  ASSERT_TRUE(NetDataHelper::GetSelectSetConfig("alone"));
  EXPECT_EQ(NetDataHelper::GetSelectSetConfig("alone")->picList, std::vector<std::string>{"x"});
  EXPECT_TRUE(NetDataHelper::GetSelectSetPictureData("y"));
  EXPECT_EQ(NetDataHelper::GetSelectSetConfigList().size(), listed);
}

TEST(News, IsMarkedAsNewAgainIfItReappears)
{
  Site site;
  StartGame(site.app);
  StepFor(site.app, 3);
  const auto send = [](const std::vector<int>& ids) {
    FinishLoadEventConfigArgs answer{LoadType::RefreshAll};
    for (const int id : ids)
      answer.tempEventList.emplace_back().newsId = id;
    GameResponse::NetLoad::onFinishLoadEventConfig.Raise(answer);
  };
  send({7, 7, 8});
  const auto& news = *NetDataHelper::GetNetEventConfigs();
  ASSERT_EQ(news.size(), 2u);
  EXPECT_EQ(news[1].index, 2);
  NetDataHelper::RemovedEventConfigNewTag(7);
  NetDataHelper::RemovedEventConfigNewTag(8);
  send({8});
  send({7, 8});
  EXPECT_FALSE(NetDataHelper::IsRemovedEventConfigNewTag(7));
  EXPECT_TRUE(NetDataHelper::IsRemovedEventConfigNewTag(8));
}

TEST(Banners, IgnoreUnknownTypesAndEmptyAnswers)
{
  Site site;
  StartGame(site.app);
  StepFor(site.app, 3);
  const auto send = [](const std::vector<std::string>& types) {
    FinishLoadBannerConfigArgs answer;
    for (const std::string& type : types)
      answer.tempBannerList.emplace_back().bannerType = type;
    GameResponse::NetLoad::onFinishLoadBannerConfig.Raise(answer);
  };
  send({"show", "otherlink", "popup"});
  send({"popup"});
  send({});
  const auto& banners = *NetDataHelper::GetNetBannerConfigs();
  ASSERT_EQ(banners.size(), 2u);
  EXPECT_EQ(banners[1].bannerType, NetBannerType::outerWebLink);
}

TEST(RatingPermission, IsRequestedAtEachStartUntilTheServerAnswers)
{
  const LastingFolder folder;
  const auto start = [&](bool says) {
    Application app({.dataFolder = folder.path});
    const auto server = HostServer(MakeContent(10));
    server->AddFault({.path = "guideComment", .body = says ? R"({"data": {"flag": true}})" : "?"});
    StartGame(app);
    server->TakeLog();
    GameResponse::Common::onDataInitFinish.Raise({});
    StepFor(app, 2);
    const auto log = server->TakeLog();
    const bool asked =
        std::ranges::any_of(log, [](auto& request) { return request.path.ends_with("guideComment"); });
    return std::pair(asked, NetDataHelper::IsShowComment());
  };
  EXPECT_EQ(start(false), std::pair(true, false));
  EXPECT_EQ(start(true), std::pair(true, true));
  EXPECT_EQ(start(false), std::pair(false, true));
}

TEST(ServerTime, IsSentToThePhoneOnlyOnce)
{
  Site site;
  SDKManager::Instance()->GetOSVersion();  // creates the simulated phone
  LocalPhone::Current()->RecordCalls();
  const std::int64_t before = std::int64_t(Clock::DeviceTime() * 1000);
  StartGame(site.app);
  for (int i = 0; i < 2; ++i)
    EXPECT_EQ(Wait(site.app, &NetConfigDataLoadHelper::LoadDailyPictureListByPullDown),
              NetLoadResponseType::Success);
  const auto calls = LocalPhone::Current()->TakeCalls();
  const auto call = std::ranges::find(calls, "SetTGATimestamp", &LocalPhone::NativeCall::method);
  ASSERT_NE(call, calls.end());
  EXPECT_NEAR(double(std::get<std::int64_t>(call->arguments.at(0))), double(before), 60'000);
  EXPECT_EQ(std::ranges::count(calls, "SetTGATimestamp", &LocalPhone::NativeCall::method), 1);
}
