#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/kit/KillRuns.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetBannerConfig.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetDataHelper.h"
#include "net/NetEventConfig.h"
#include "net/NetSelectSetConfig.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

SampleContent MakeServerContent()
{
  SampleContent content = MakeContent();
  content.switches["test_pic_recommend"] = "on";
  content.switches["personalized_test"] = "B";
  return content;
}

void Start(Application& app)
{
  GlobalData::activeDayCount = 3;  // the sample server sends banners from the third day on
  StartGame(app);
}

void ExpectKnown(const std::vector<std::string>& pictures)
{
  for (const std::string& name : pictures)
    EXPECT_TRUE(DataHelper::GetGenericPicData(name) && NetAssetDataProxy::Get()->GetPicAssetConfig(name))
        << name;
}

void ExpectImage(const std::string& name)
{
  EXPECT_FALSE(NetAssetDataProxy::Get()->GetUiImageUrl(name).empty()) << name;
}

}  // namespace

static constexpr std::int64_t month = 30 * 86'400;

// Whenever the program is killed, the next start must find complete lists, and the records of all pictures in
// them.
TEST(ServerLists, AreCompleteAfterACrash)
{
  KillRuns runs({.times = 30, .longestSeconds = 0.6f});
  runs.Play([](Application& app, KillRuns::Child& child) {
    HostServer(MakeServerContent());
    Start(app);
    const Tracked owner;
    for (int round = child.Confirmed() + 1;; ++round) {
      int missing = 4;
      const auto note = [&](auto...) { --missing; };
      NetConfigDataLoader::RequestSelectSetConfig(&owner, 0, LoadType::RefreshAll, note);
      NetConfigDataLoader::RequestEventConfig(&owner, LoadType::RefreshAll, note);
      NetConfigDataLoader::RequestBannerConfig(&owner, note);
      NetConfigDataLoadHelper::LoadMultiPicture(&owner, {"mandala-" + std::to_string(round % 15 + 1)},
                                                MultiPicFromType::GotoPic, note);
      GameResponse::Common::onRefreshNetGlobalConfig.Raise({});
      NetDailyDataProxy::Get()->GetMonthlyProgressReward(round * month);
      app.StepUntil([&] { return missing == 0; });
      child.Confirm(round);
    }
  });
  runs.Check([](Application& app, int confirmed) {
    HostServer(MakeContent(0));
    HttpClient::SetOffline(true);
    Start(app);
    for (const NetSelectSetConfig* const set : NetDataHelper::GetSelectSetConfigList()) {
      ExpectKnown(set->picList);
      ExpectImage(set->listPic);
    }
    const auto* const news = NetDataHelper::GetNetEventConfigs();
    const auto* const banners = NetDataHelper::GetNetBannerConfigs();
    for (const NetEventConfig& item : news ? *news : std::vector<NetEventConfig>())
      ExpectImage(item.picId);
    for (const NetBannerConfig& banner : banners ? *banners : std::vector<NetBannerConfig>())
      ExpectImage(banner.picId);
    for (const auto* const names :
         {NetDataHelper::GetGalleryRecomPicList(), NetDataHelper::GetPersonalRecommendPictureList(false)})
      ExpectKnown(names ? *names : std::vector<std::string>());
    if (confirmed > 1) {
      EXPECT_TRUE(news && banners);
      EXPECT_FALSE(NetDataHelper::GetSelectSetConfigList().empty());
    }
    int rewards = 0;
    while (NetDailyDataProxy::Get()->HaveGotMonthlyProgressReward((rewards + 1) * month))
      ++rewards;
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), 5 * rewards);
  });
}
