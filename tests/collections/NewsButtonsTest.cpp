#include "app/InnerLinkHelper.h"
#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/net/HttpClient.h"
#include "net/NetEventConfig.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

std::string MakeFeature(const std::string& id, const std::string& day, const std::string& pictures)
{
  return R"({"featureId":")" + id + R"(","titleKey":"T","listPicPath":"","detailPicPath":"","unlockDate":")" +
         day + R"(","featureLength":2,"pics":[)" + pictures + "]}";
}

bool IsNew(int newsId, const std::string& link)
{
  return FeatureAndEventRedPointCheckCtrl::IsNew({.newsId = newsId, .deepLink = link});
}

}  // namespace

// News items link to pictures and collections, which the player begins and finishes.
TEST(NewsItems, ButtonsAndRedDotsFollowThePlayersProgress)
{
  const auto server = MakeSmallServer(
      false, "{}",
      {{"features.json", "[" + MakeFeature("few", "today-2", R"("picture:picture1","picture:picture2")") +
                             "," + MakeFeature("old", "today-9", R"("picture:picture3","picture:picture4")") +
                             "]"}});
  Player player({}, [&] {
    Clock::SetDeviceTime(DateTime(2026, 3, 7, 12, 0, 0).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  player.Wait(2);
  const std::string link = "page:feature:few";
  EXPECT_EQ(InnerLinkHelper::GetButtonKey(link, "Begin"), "Begin");
  EXPECT_TRUE(IsNew(1, link));
  EXPECT_FALSE(IsNew(2, "page:feature:old")) << "nobody has looked at it, but it came last week";
  const auto finish = [](const char* picture) {
    DebugOptions::Do(std::string("SaveOnePicFinished ") + picture);
  };
  finish("picture1");
  EXPECT_EQ(InnerLinkHelper::GetButtonKey(link, "Begin"), "Keep painting");
  EXPECT_FALSE(IsNew(1, link));
  finish("picture2");
  EXPECT_EQ(InnerLinkHelper::GetButtonKey(link, "Begin"), "Have a look");
  EXPECT_EQ(InnerLinkHelper::GetButtonKey("page:picture:picture1", "Paint it"), "Have a look");
  EXPECT_EQ(InnerLinkHelper::GetButtonKey("page:picture:picture5", "Paint it"), "Paint it");
}
