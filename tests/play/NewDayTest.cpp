#include <cstdlib>
#include <filesystem>
#include <regex>
#include <set>

#include "activities/common/CommonActivityDataProxy.h"
#include "collections/daily/DailyListPage.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/files/Files.h"
#include "framework/AppConst.h"
#include "framework/events/Screens.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetBannerConfig.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetEventConfig.h"
#include "net/NetSelectSetConfig.h"
#include "season/SeasonProxy.h"
#include "support/NetBulletinDataProxy.h"
#include "tests/play/DescribeTab.h"
#include "tests/play/Visitor.h"

using namespace vessa;

namespace {

using Answer = NetConfigDataLoadHelper::Answer;
using Names = std::vector<std::string>;

// A list that the server sends page by page, and the functions that load and return it.
struct List {
  std::string name;
  std::function<bool()> isNeedRequest, isEnd;
  std::function<void(const Tracked*owner, Answer onFinish)> loadFirst, loadNext;
  std::function<Names()> get;
};

template <class Configs, class Config>
Names GetIds(const Configs& configs, std::string Config::*id)
{
  Names ids;
  for (const Config* const config : configs)
    ids.push_back(config->*id);
  return ids;
}

std::vector<List> GetLists()
{
  using namespace NetConfigDataLoadHelper;
  using namespace NetDataHelper;
  std::vector<List> lists{{"days", &IsDailyListNeedRequest, &IsDailyListEnd, &LoadDailyPictureListByPullDown,
                           &LoadDailyPictureListByScrollUp, [] { return *GetDailyPictureDataList(); }},
                          {"collections", &IsNetFeatureListNeedRequest, &IsNetFeatureListEnd,
                           &LoadFeatureConfigByPullDown, &LoadFeatureConfigByScrollUp,
                           [] { return GetIds(GetNetFeatureConfigList(), &NetFeatureConfig::featureId); }},
                          {"sets", &IsSelectSetNeedRequest, &IsSelectSetListEnd,
                           &LoadSelectSetConfigByPullDown, &LoadSelectSetConfigByScrollUp,
                           [] { return GetIds(GetSelectSetConfigList(), &NetSelectSetConfig::id); }}};
  for (const PictureClass& tab : NewGalleryWindow::ListTabs()) {
    if (tab.IsForyouClass() || tab.IsFacebookClass() || tab.IsFeatureClass() || tab.IsSelcetSetClass())
      continue;  // collections and sets are added above, and the other lists are made for this player
    const int id = tab.id;
    const auto load = [id](auto* page) {
      return [=](const Tracked* owner, Answer onFinish) {
        page(owner, id, "", [onFinish](NetLoadResponseType result, int) { onFinish(result); });
      };
    };
    lists.push_back({tab.name, [id] { return IsNeedRequestData(id); },
                     [id] { return IsNetPictureListEnd(id); }, load(&LoadGalleryPictureListByPullDown),
                     load(&LoadGalleryPictureListByScrollUp), [id] { return *GetNetPictureList(id); }});
  }
  return lists;
}

// A computer on which the game stays open for days. The player has painted before, and all features are
// available.
struct Laptop {
  const LastingFolder folder;
  const std::shared_ptr<SampleServer> server = MakeQuickServer(nullptr, 0);
  std::unique_ptr<Player> player;

  explicit Laptop(DateTime evening = {2026, 3, 2, 21, 0, 0})
  {
    Visitor visitor{.dayBefore = evening.AddDays(-9), .server = server};
    visitor.PlayDay(1, 1);
    std::filesystem::copy(visitor.folder.path, folder.path, options);
    Open(folder.path, evening);
    GlobalData::activeDayCount = 8;  // on the eighth day, all features are available
    player->Restart();
  }
  void Open(const std::string& data, DateTime time)
  {
    player = nullptr;
    player = std::make_unique<Player>(PlayerOptions{.dataFolder = data}, [=, this] {
      Clock::SetDeviceTime(time.ToUnixSeconds(), 0);
      HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    });
  }
  DateTime GetTime() const { return DateTime::FromUnixSeconds(Clock::DeviceTime()); }

  // Returns the server methods called since the last call of this function.
  std::set<std::string> TakeMethods() const
  {
    std::set<std::string> methods;
    for (const SampleRequest& request : server->TakeLog()) {
      if (request.path.starts_with("/normalApi/"))
        methods.insert(request.path);
    }
    return methods;
  }
  void GoHome()
  {
    for (int rest = 0, i = 0; rest < 4 && i < 60; ++i) {
      player->Wait(1);
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      rest = top && top->GetObject().name == "GameMainWindow" ? rest + 1 : 0;
      if (rest > 0 || !top || top->IsLock())
        continue;
      player->App().SendKey("Escape");
    }
  }
  // Returns a description of all four tabs, without countdowns and the tip about new pictures.
  std::string LookAround()
  {
    static const std::regex moving(R"re( "(\d+[dhm] \d+[hms]|\d+ new pictures)")re");
    std::string seen;
    using enum GameMainPanelType;
    for (const GameMainPanelType tab : {Daily, News, Mine, Gallery}) {
      UIBridge::onRequestPageChange.Raise({tab});
      player->Wait(3);
      seen += DescribeTab(player->App());
    }
    return std::regex_replace(seen, moving, "");
  }
  // Loads all lists completely and returns their contents.
  std::string ReadLists()
  {
    std::string all;
    for (const List& list : GetLists()) {
      bool isFirst = list.isNeedRequest();
      for (int page = 0; page < 100 && (isFirst || !list.isEnd()); ++page) {
        bool isAnswered = false;
        (isFirst ? list.loadFirst : list.loadNext)(&*owner, [&](auto) { isAnswered = true; });
        EXPECT_TRUE(player->WaitFor([&] { return isAnswered; })) << list.name;
        isFirst = false;
      }
      const Names names = list.get();
      for (std::size_t i = 0; i < names.size(); ++i)
        all += Format("{0} {1}: {2}\n", list.name, i, names[i]);
    }
    return all;
  }
  static std::string ReadPlaces()
  {
    std::string all;
    const auto add = [&](const char* kind, const auto& places) {
      for (const FeaturePlace& place : places) {
        if (place.CanShow())
          all += Format("{0} {1}, {2}\n", kind, place.templateName, place.GetBadge());
      }
    };
    add("entrance", Entrances::GetAll());
    add("card", ListCards::GetAll());
    add("banner", TopBanners::GetAll());
    for (const ActivityKind& kind : ActivityKinds::GetAll()) {
      if (const ActivityMemoryData* const event = ActivityKinds::Find(kind.type))
        all += Format("event {0} until {1}\n", event->id, event->endDt.ToString("yyyy-MM-dd HH:mm"));
    }
    for (const BulletinConfig& notice : NetDataHelper::GetAllNeedShowBulletinConfig())
      all += Format("notice {0} {1}\n", notice.id, notice.needShow);
    if (const auto* const news = NetDataHelper::GetNetEventConfigs()) {
      for (const NetEventConfig& item : *news)
        all += Format("news {0}\n", item.newsId);
    }
    if (const auto* const banners = NetDataHelper::GetNetBannerConfigs()) {
      for (const NetBannerConfig& banner : *banners)
        all += Format("banner {0}\n", banner.id);
    }
    return all;
  }
  std::string Describe() { return LookAround() + ReadPlaces() + ReadLists(); }

private:
  static constexpr auto options = std::filesystem::copy_options::recursive;
  const std::unique_ptr<const Tracked> owner = std::make_unique<Tracked>();
};

}  // namespace

// How the days pass. Awake: the game runs through each midnight. InView and Minimized: all days pass in one
// step, with the window visible or minimised.
enum class Night { InView, Minimized, Awake };

// After midnight, the open game must have sent all requests that a new start sends, and show the same.
static void ExpectNewStart(Laptop& laptop, int days, Night night)
{
  SCOPED_TRACE(Format("{0} days, {1}", days, int(night)));
  Application& app = laptop.player->App();
  laptop.GoHome();
  laptop.Describe();  // loads all lists completely
  laptop.server->TakeLog();
  app.SetPaused(night == Night::Minimized);
  for (int day = 0; day < (night == Night::Awake ? days : 1); ++day) {
    app.Step(night == Night::Awake ? 86400.0f : days * 86400.0f);
    laptop.player->Wait(3);
  }
  app.SetPaused(false);
  laptop.player->Wait(30);
  const std::set<std::string> asked = laptop.TakeMethods();
  laptop.GoHome();
  const std::string awake = laptop.Describe();
  laptop.server->TakeLog();
  laptop.Open(laptop.folder.path, laptop.GetTime());
  laptop.player->Wait(30);
  for (const std::string& method : laptop.TakeMethods())
    EXPECT_TRUE(asked.contains(method)) << method;
  laptop.GoHome();
  EXPECT_EQ(CompareLines(laptop.Describe(), awake), "");
}

TEST(NewDay, UpdatesASleepingGameLikeARestart)
{
  Laptop laptop;
  const bool isFull = std::getenv("FULL_TESTS");
  for (const int days : {1, 3, 10, 40, 400}) {
    const bool isEven = days % 20 == 0;
    if (isFull || isEven)
      ExpectNewStart(laptop, days, Night::Minimized);
    if (isFull || !isEven)
      ExpectNewStart(laptop, days, Night::InView);
  }
}

TEST(NewDay, UpdatesTheRunningGameLikeARestart)
{
  Laptop laptop;
  for (const int days : std::getenv("FULL_TESTS") ? std::vector{1, 3, 10, 40, 400} : std::vector{3})
    ExpectNewStart(laptop, days, Night::Awake);
}

// The game stays open for three nights without a player and is then killed. The days must be counted, and the
// garden, which comes on the third day, must be there.
TEST(NewDay, CountsAsADayOfPlayEvenIfTheGameIsKilled)
{
  Laptop laptop({2026, 3, 20, 21, 0, 0});
  GlobalData::activeDayCount = 1;
  laptop.player->Restart();
  for (int night = 0; night < 3; ++night) {
    laptop.player->App().Step(86400);
    laptop.player->Wait(3);
  }
  const auto hasGarden = [] { return Laptop::ReadPlaces().find("SeasonEntrance") != std::string::npos; };
  EXPECT_TRUE(laptop.player->WaitFor(hasGarden));
  Files::WaitForAll();
  const LastingFolder left(laptop.folder.path);
  laptop.Open(left.path, laptop.GetTime());
  EXPECT_EQ(GlobalData::activeDayCount, 4);
  EXPECT_TRUE(laptop.player->WaitFor(hasGarden));
}

TEST(IdleGame, SendsNoRequests)
{
  Laptop laptop;
  laptop.GoHome();
  laptop.player->Wait(60);
  laptop.server->TakeLog();
  for (int second = 0; second < 3600; ++second)
    laptop.player->App().Step(1);
  for (const SampleRequest& request : laptop.server->TakeLog())
    ADD_FAILURE() << request.path;
}

// The player has scrolled back by several months. After 40 days, the list is replaced by the newest month and
// must still continue with the month before.
TEST(NewDay, DailyListStillContinuesWithEarlierMonths)
{
  Laptop laptop;
  laptop.GoHome();
  laptop.player->Touch("GameMainWindow/item_Daily");
  const DailyListPage& list =
      *laptop.player->App().Find("NewDailyWindow")->GetAllBelow<DailyListPage>().at(0);
  for (int i = 0; i < 30; ++i) {
    laptop.player->Swipe(1100, 0.1f);
    laptop.player->Wait(0.5f);
  }
  ASSERT_GT(NetDataHelper::GetDailyPictureDataList()->size(), 60u);
  laptop.player->App().Step(40 * 86400.0f);
  laptop.player->Wait(20);
  EXPECT_TRUE(list.HasMoreBelow());
}

TEST(Garden, AppearsWhenFirstOnlineOnItsLastDay)
{
  Visitor visitor{.takesAll = true, .dayBefore = DateTime(2026, 3, 28, 23, 50, 0)};
  visitor.PlayDay(1, 1, true);
  visitor.PlayDay(2, 1, true);
  EXPECT_FALSE(visitor.diary.names.contains("SeasonEntrance"));
  visitor.PlayDay(3);  // plays past midnight, when the garden's season ends
  EXPECT_TRUE(visitor.diary.names.contains("SeasonEntrance"));
  visitor.PlayDay(4);
}
