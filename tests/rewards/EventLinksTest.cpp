#include <limits>

#include "data/BonusPictures.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "sample/SampleServer.h"
#include "sdk/SDKManager.h"
#include "tests/play/Player.h"
#include "tests/rewards/RewardRun.h"
#include "ui/pictures/BaseNetPictureComp.h"

using namespace vessa;

namespace {

struct EventLink {
  const char* event;
  const char* panel;
  std::vector<int> gains;  // numbers of hints, tokens and buckets
  std::vector<std::string> pictures;
  bool comesOnce = false;
};
const EventLink links[] = {
    {"thanks", "rewardObj", {3, 1, 0}, {}, true},
    {"welcome", "bonusObj", {0, 0, 0}, {"beetle-view"}, true},
    {"under-the-waves", "featureObj", {0, 0, 0}, {}},
    {"sleepless", "featureObj", {0, 0, 0}, {}},
    {"anniversary", "rewardObj", {0, 0, 2}, {"tulip-mill", "fox-cabinet"}, true},
    {"letter", "rewardObj", {2, 0, 1}, {}, true},
    {"riddle", "unknowObj", {0, 0, 0}, {}},
    {"first-look", "singlePicObj", {0, 0, 0}, {"porthole"}},
};

void Follow(const std::string& event)
{
  SDKManager::Instance()->onRecieveMsgFromFb.Raise({.EventID = event});
}

bool Shows(const std::string& panel)
{
  const BaseWindow* const window = UIManager::Instance()->GetWindow("Panel_ActivityReward_New");
  return window && window->IsShown() && !window->IsLock() && window->GetObject().Find(panel)->IsActive();
}

}  // namespace

// The first link starts the game, and the last one opens a picture. A link that arrives while the player
// paints must wait.
TEST(EventLinks, PayTheShownRewardsOnce)
{
  Player player({}, [] { Settings::Set("open-deeplink", links[0].event); });
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  for (const EventLink& link : links) {
    SCOPED_TRACE(link.event);
    std::vector<int> expected = RewardRun::GetCounts();
    if (&link != links)
      Follow(link.event);
    ASSERT_TRUE(player.WaitFor([&] { return Shows(link.panel); }));
    for (const std::string& picture : link.pictures)
      EXPECT_TRUE(DataHelper::IsPicInBonusList(picture));
    player.Touch("Panel_ActivityReward_New/" + std::string(link.panel) + "/btn");
    player.Wait(2);
    for (const char* const collection :
         {"Panel_FeatureThemeDetailView_New", "Panel_FeatureThemeDetailView_Story"}) {
      if (UIManager::Instance()->IsWindowShown(collection))
        player.GoBack();
    }
    for (int i = 0; i < 3; ++i)
      expected[i] += link.gains[i];
    EXPECT_EQ(RewardRun::GetCounts(), expected);
    EXPECT_EQ(RewardRun::GetShown(), expected);
    const bool isPainting = std::string(link.panel) == "singlePicObj";
    Follow(link.event);
    if (isPainting) {
      ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
      player.Wait(2);
      EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_ActivityReward_New"));
      player.GoBack();
    }
    if (link.comesOnce)
      EXPECT_TRUE(player.WaitForWindow("Panel_MessageBox"));
    else
      EXPECT_TRUE(player.WaitFor([&] { return Shows(link.panel); }));
    player.GoBack();
    EXPECT_EQ(RewardRun::GetCounts(), expected);
  }
  const EventLink& picture = *std::prev(std::end(links));
  EXPECT_EQ(DebugOptions::Do("SaveOnePicFinished " + picture.pictures[0]), "");
  Follow(picture.event);
  ASSERT_TRUE(player.WaitFor([&] { return Shows(picture.panel); }));
  const SceneObject& panel = *player.App().Find("Panel_ActivityReward_New")->Find(picture.panel);
  EXPECT_EQ(panel.Find("btn/label")->Get<Text>()->GetText(), "Have a look") << "it is painted";
}

TEST(EventLinks, ShowServerErrors)
{
  const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  Player player({}, [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
  const std::pair<SampleFault, const char*> faults[] = {
      {{.status = 500}, "errorObj"},
      {{.refuses = true}, "errorObj"},
      {{.delay = std::numeric_limits<double>::infinity()}, "errorObj"},
      {{.body = R"({"eventId": )"}, "protocolErrorObj"},
      {{.delay = 3}, "rewardObj"},
  };
  for (auto [fault, panel] : faults) {
    SCOPED_TRACE(panel);
    fault.path = "getDeeplinkPicConfig";
    server->AddFault(fault);
    Follow("thanks");
    if (fault.delay > 0) {
      EXPECT_TRUE(player.WaitFor([&] { return Shows("loadingObj"); }));
    }
    EXPECT_TRUE(player.WaitFor([&] { return Shows(panel); }, 12));
    player.GoBack();
    server->ClearFaults();
  }
  Follow("letter");
  ASSERT_TRUE(player.WaitFor([] { return Shows("rewardObj"); }));
  server->AddFault({.path = "recordDeeplinkReward", .delay = std::numeric_limits<double>::infinity()});
  const std::vector<int> before = RewardRun::GetCounts();
  player.Touch("Panel_ActivityReward_New/rewardObj/btn");
  EXPECT_TRUE(player.WaitFor([] { return Shows("errorObj"); }, 12)) << "nothing else can be touched";
  EXPECT_EQ(RewardRun::GetCounts(), before);
}

TEST(EventLinks, RetryFailedCoverDownloads)
{
  const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  Player player({}, [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
  server->AddFault({.path = "candle-cake", .refuses = true});
  Follow("thanks");
  ASSERT_TRUE(player.WaitFor([] { return Shows("rewardObj"); }));
  player.Wait(20);
  const SceneObject& stamp = *player.App().Find("Panel_ActivityReward_New/rewardObj/stamp");
  EXPECT_TRUE(stamp.Find("loading")->IsActive());
  server->ClearFaults();
  EXPECT_TRUE(player.WaitFor([&] { return stamp.Get<BaseNetPictureComp>()->TextureIsReady(); }, 60));
}

// The player opens the second link before the server has answered the first. The first answer must be
// ignored.
TEST(EventLinks, IgnoreTheAnswerToAnEarlierLink)
{
  const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  Player player({}, [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
  for (const auto& [event, delay] : {std::pair("thanks", 3.0), {"welcome", 6.0}}) {
    server->ClearFaults();
    server->AddFault({.path = "getDeeplinkPicConfig", .delay = delay});
    Follow(event);
    ASSERT_TRUE(player.WaitFor([] { return Shows("loadingObj"); }));
    if (delay < 5)
      player.GoBack();
  }
  player.Wait(4);
  EXPECT_TRUE(Shows("loadingObj"));
  player.Wait(4);
  EXPECT_TRUE(Shows("bonusObj"));
}
