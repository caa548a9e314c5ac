#include <cstdlib>
#include <map>

#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Screens.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDailyDataProxy.h"
#include "tests/play/DescribeTab.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

using Servers = std::shared_ptr<SampleServer>;

// Changes a switch and removes a collection. The switch for the pages of the News tab stays the same,
// because changing it takes effect only at the next start.
void MakeLaterEdition(SampleContent& content)
{
  content.switches["mypaint_total_data"] = content.switches["mypaint_total_data"] == "B" ? "A" : "B";
  content.features.erase(content.features.begin());
}

struct Evening : Tracked {
  explicit Evening(const Servers& server, const std::vector<SampleFault>& faults = {}) : m_server(server)
  {
    for (const SampleFault& fault : faults)
      server->AddFault(fault);
    player = std::make_unique<Player>(PlayerOptions{}, [server] {
      HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    });
  }
  ~Evening() { m_server->ClearFaults(); }

  // Opens all tabs one after the other and returns a description of what they show.
  std::string LookAround(float seconds = 2)
  {
    std::string seen;
    using enum GameMainPanelType;
    for (const GameMainPanelType tab : {Daily, News, Mine, Gallery}) {
      UIBridge::onRequestPageChange.Raise({tab});
      player->Wait(seconds);
      seen += DescribeTab(player->App());
    }
    return seen;
  }
  // Marks the news as read, so that all runs can be compared. In some runs the player has seen them already:
  // before the switches arrive, the News tab shows only news.
  void ReadNews() { FeatureAndEventRedPointCheckCtrl::Instance()->OnShowEventListView(); }
  // Requests the switches, banners, news, collections, sets and daily pictures again.
  void AskAnew()
  {
    using namespace NetConfigDataLoader;
    RequestPlayerGroupConfig(this, [](auto) {});
    RequestBannerConfig(this, [](auto) {});
    RequestEventConfig(this, LoadType::RefreshAll, [](auto) {});
    RequestFeatureConfig(this, 0, LoadType::RefreshAll, [](auto) {});
    RequestSelectSetConfig(this, 0, LoadType::RefreshAll, [](auto) {});
    NetDailyDataProxy::Get()->LoadPictureListByPullDown([](auto) {});
    player->Wait(10);
  }

  std::unique_ptr<Player> player;

private:
  const Servers m_server;
};

constexpr const char* answers[] = {"getGroupConfig",
                                   "getLanguage",
                                   "getBannerConfig",
                                   "gallery",
                                   "getDailyList",
                                   "getNewsConfig",
                                   "getFeatureConfig",
                                   "collection",
                                   "customRecommend",
                                   "activityCommon",
                                   "alert",
                                   "commonConfig",
                                   "flip"};

}  // namespace

// The player opens the tabs before the server's answers arrive, or only afterwards. In the end, the tabs must
// look the same.
TEST(MainTabs, LookTheSameWhenServerAnswersArriveLate)
{
  const Servers server = MakeQuickServer();
  std::string expected;
  {
    Evening evening(server);
    evening.LookAround();
    evening.player->Wait(10);
    evening.ReadNews();
    expected = evening.LookAround();
  }
  std::vector<std::vector<std::string>> groups{{std::begin(answers), std::end(answers)}};
  if (std::getenv("FULL_TESTS")) {
    for (const char* const answer : answers)
      groups.push_back({answer});
  }
  for (const auto& late : groups) {
    for (const double delay : {0.3, 8.0}) {
      for (const bool looksBefore : {true, false}) {
        SCOPED_TRACE(late[0] + " " + std::to_string(delay) + (looksBefore ? " seen before" : ""));
        std::vector<SampleFault> faults;
        for (const std::string& path : late)
          faults.push_back({.path = path, .delay = delay});
        Evening evening(server, faults);
        if (looksBefore)
          evening.LookAround();
        evening.player->Wait(float(delay) + 10);
        if (!looksBefore)
          evening.LookAround();
        evening.ReadNews();
        EXPECT_EQ(CompareLines(expected, evening.LookAround(10)), "");
      }
    }
  }
}

TEST(MainTabs, UpdateWhenTheServersDataChanges)
{
  const Servers server = MakeQuickServer(), later = MakeQuickServer(&MakeLaterEdition);
  const auto see = [](Evening& evening) {
    evening.LookAround();
    return evening.LookAround();
  };
  Evening evening(server);
  const std::string before = see(evening);
  evening.AskAnew();
  EXPECT_EQ(CompareLines(before, evening.LookAround()), "") << "the same";
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(later));
  evening.AskAnew();
  const std::string changed = see(evening);
  evening.player = nullptr;
  Evening fresh(later);
  EXPECT_EQ(CompareLines(see(fresh), changed), "") << "changed";
}
