#include <algorithm>
#include <cstdlib>
#include <map>

#include "account/AccountDeletion.h"
#include "account/AccountInfoManager.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/RandomPlayer.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Settings.h"
#include "framework/time/TimeManager.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/Panel_BlockedPicture.h"
#include "gallery/banners/BannerBaseItem.h"
#include "gallery/banners/RecommendBanner.h"
#include "gallery/banners/TopBanner.h"
#include "net/NetDataHelper.h"
#include "tests/account/Device.h"
#include "tests/analytics/Reports.h"
#include "tests/gallery/SeenScreen.h"
#include "tests/play/GoHome.h"
#include "tests/play/SmallServer.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

using Lists = std::map<std::string, SeenScreen>;

// Visits the lists on all tabs of the main window and records how they look.
class Reader {
public:
  explicit Reader(const std::shared_ptr<SampleServer>& server, const char* platform = "Android")
      : player({.dataFolder = m_folder.path}, [this, server, platform] {
          Settings::Set("platform", platform);
          Clock::SetDeviceTime(time.ToUnixSeconds(), 0);
          HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
        })
  {
  }

  // Waits until no more pop-ups appear, and closes those that do.
  void Rest()
  {
    for (int quiet = 0, i = 0; quiet < 4 && i < 40; ++i) {
      player.Wait(1);
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      quiet = top && top->GetClass().name == "GameMainWindow" ? quiet + 1 : 0;
      if (quiet == 0) {
        EXPECT_TRUE(GoHome(player));
      }
    }
  }
  void Open(std::string picture)
  {
    Rest();
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(2);
    if (UIManager::Instance()->IsWindowShown("Panel_NewUserGuide"))
      player.App().SendKey("Escape");
    player.Wait(1);
  }
  // Opens a tab. Closes everything that appears on the first visit.
  void GoTo(const std::string& tab)
  {
    const auto isFree = [] {
      return UIManager::Instance()->GetCurrentTopWindow()->GetClass().name == "GameMainWindow";
    };
    for (int i = 0; i < 5; ++i) {
      if (!isFree())
        Rest();
      const bool isTouched = player.App().Tap("GameMainWindow/" + tab);
      player.Wait(2);
      if (isTouched && isFree())
        return;
      if (!isTouched)
        player.App().Tap(Vec2(20, 20));  // a guide covers the tab; a touch beside it closes the guide
    }
    ADD_FAILURE() << tab << " is never free";
  }
  // Closes windows until the main window is shown, on whichever tab.
  void Leave()
  {
    for (int quiet = 0, i = 0; quiet < 2 && i < 40; ++i) {
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      quiet = top && top->GetClass().name == "GameMainWindow" ? quiet + 1 : 0;
      if (quiet == 0)
        player.App().SendKey("Escape");
      player.Wait(1);
    }
  }

  // Opens a picture and closes it. The visible tab must stay the same.
  void OpenAndLeave()
  {
    const auto& list = *NetDataHelper::GetNetPictureList(0);
    const auto isOpen = [](const std::string& name) {
      return DataHelper::GetPicUnlokData(DataHelper::GetGenericPicData(name));
    };
    UIBridge::onPictureItemClick.Raise({.picName = *std::find_if(list.begin() + 4, list.end(), isOpen),
                                        .extraData = std::make_shared<NormalPicClickExtraData>(
                                            PicViewType::MyPaint, DataHelper::PicTypeInUI::baseType)});
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    Leave();
  }

  using Visit = std::function<void(const std::string& name, const std::string& window)>;
  void VisitAll(const Visit& visit)
  {
    Rest();
    for (const PictureClass& picClass : NewGalleryWindow::ListTabs()) {
      ScreenOpeners::ChangeGalleryClass(picClass.id, false);
      player.Wait(0.5f);
      NewGalleryWindow::m_instance->SetToTop({});
      player.Wait(0.5f);
      visit("gallery, " + picClass.name, "NewGalleryWindow");
    }
    ScreenOpeners::ChangeGalleryClass(0, false);
    GoTo("item_Daily");
    visit("days", "NewDailyWindow");
    GoTo("item_News");
    for (const std::string tag : {"tag0", "tag1", "tag2"}) {
      if (player.App().Tap("NewsWindow/" + tag))
        visit("news, " + tag, "NewsWindow");
    }
    GoTo("item_Mine");
    for (const std::string tag : {"finished", "favorite", "notFinish"}) {
      player.Touch("NewPaintedWindow/" + tag);
      visit("works, " + tag, "NewPaintedWindow");
    }
    GoTo("item_Gallery");
  }
  Lists LookAtAll()
  {
    Lists lists;
    VisitAll([&](const std::string& name, const std::string& window) {
      for (auto* const page : player.App().Find("GameMainWindow/" + window)->GetAllBelow<BaseListPage>()) {
        if (page->GetObject().IsActiveInTree())
          page->ScrollToTop({});
      }
      lists.emplace(name, Look(window));
    });
    return lists;
  }
  // Returns what the window shows after all its animations have ended.
  SeenScreen Look(const std::string& window)
  {
    if (window == "NewGalleryWindow") {
      NewGalleryWindow::m_instance->GetObject().GetAllBelow<NewPicturesTip>().at(0)->CloseImmediately();
      TurnBannersToFirst();
    }
    player.Wait(1);
    const SceneObject& root = *player.App().Find("GameMainWindow/" + window);
    SeenScreen last(root);
    for (int i = 0; i < 20; ++i) {
      player.Wait(0.5f);
      SeenScreen now(root);
      if (std::exchange(last, now).FindDifference(now).empty())
        break;
    }
    return last;
  }

  DateTime time{2026, 3, 2, 15, 0, 0};

private:
  void TurnBannersToFirst()
  {
    auto& ring = *player.App().Find("GameMainWindow")->GetAllBelow<GalleryWindowBannersSr>().at(0);
    const auto& children = ring.GetObject().GetChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
      ring.TurnTo(**child);  // has no effect for children that aren't banners
  }

  const LastingFolder m_folder;

public:
  Player player;  // declared last, since the player's runs use the other members
};

void ExpectSame(const Lists& before, const Lists& after)
{
  EXPECT_EQ(before.size(), after.size());
  for (const auto& [name, look] : before) {
    const auto again = after.find(name);
    ASSERT_NE(again, after.end()) << name;
    EXPECT_EQ(look.FindDifference(again->second), "") << "LIST " << name;
  }
}

void HideColoured(bool hides)
{
  UIConfigHelper::SetHideColoredSwitch(hides);
  UIBridge::onSettingValueChanged.Raise({SettingValueChangedArgs::SettingType::hideColored, hides});
}

std::shared_ptr<SampleServer> MakeListServer()
{
  const std::string features =
      R"([{"featureId":"few","titleKey":"few","descKey":"","unlockDate":"today-2","listPicPath":"",)"
      R"("listPicHeight":330,"detailPicPath":"","isShowProcess":1,"featureLength":2,)"
      R"("pics":["picture:picture1","picture:picture2"]}])";
  const std::string sets =
      R"({"list":[{"id":"set","isFeature":0,"titleKey":"set","descKey":"","listPicPath":"",)"
      R"("detailPicPath":"","unlockDate":"today-2","pics":["picture:picture5"]}]})";
  // The server also has painted thumbnails, for works finished on other devices.
  std::string pictures;
  for (int i = 1; i <= 12; ++i)
    pictures +=
        Format(R"({0}{"picName":"picture{1}","picClass":"Nature","day":1,"isDaily":true,"picAssets":{)"
               R"("picNpic":{"md5":"","url":"{2}.npic"},"picThumbnail":{"md5":"","url":"{2}.png"},)"
               R"("picColorfulThumbnail":{"md5":"","url":"{2}.png"}}})",
               i > 1 ? "," : "", i, "vessa/1.0/pictures/any");
  return MakeSmallServer(true, R"({"event_test":"Collection,Selected,News","selected_test":"B"})",
                         {{"features.json", features},
                          {"api/collection.json", sets},
                          {"api/getNewsConfig.json", R"({"newsList":[]})"},
                          {"pictures.json", "[" + pictures + "]"}});
}

}  // namespace

TEST(GalleryLists, StayTheSameAfterOpeningAPictureOrChangingTheSkin)
{
  Reader reader(MakeQuickServer());
  Player& player = reader.player;
  // Paints a picture that is no jigsaw piece, since a single piece wouldn't count as a finished picture.
  const auto& pictures = *NetDataHelper::GetNetPictureList(0);
  reader.Open(*std::find_if_not(pictures.begin() + 3, pictures.end(), &DataHelper::IsJigsawPic));
  player.PaintAll();
  player.Wait(10);
  reader.LookAtAll();  // visiting all lists removes their red points

  const std::vector<std::pair<std::string, std::function<void()>>> events = {
      {"a picture is opened and left", [&] { reader.OpenAndLeave(); }},
      {"the other skin, and back",
       [&] {
         for (const bool dark : {true, false}) {
           UISkinManager::Instance()->TryChangeSkin(dark);
           player.Wait(1);
         }
       }},
      {"the window is minimised", [&] {
         player.App().SetPaused(true);
         player.App().Step(100);
         player.App().SetPaused(false);
       }}};
  reader.VisitAll([&](const std::string& name, const std::string& window) {
    const SeenScreen before = reader.Look(window);
    for (const auto& [event, happen] : events) {
      happen();
      EXPECT_EQ(before.FindDifference(reader.Look(window)), "") << "LIST " << name << ", " << event;
    }
  });
}

TEST(GalleryLists, StayTheSameAfterTheClockMovesADayAndBack)
{
  Reader reader(MakeListServer());
  reader.LookAtAll();
  const Lists before = reader.LookAtAll();
  const auto moveTo = [&](int day) {
    TimeManager::Instance()->SetTime(DateTime(2026, 3, day, 15, 0, 0));
    reader.player.Wait(3);
  };
  moveTo(3);
  moveTo(2);
  ExpectSame(before, reader.LookAtAll());
  moveTo(3);
  const Lists nextDay = reader.LookAtAll();
  reader.player.Restart();
  ExpectSame(reader.LookAtAll(), nextDay);
}

// The server refuses all requests at midnight. When it answers again, the visible list of daily pictures must
// get the picture of the new day within 70 seconds.
TEST(GalleryLists, ShowTheNewDayAfterAServerOutageAtMidnight)
{
  const auto server = MakeListServer();
  Reader reader(server);
  reader.Rest();
  reader.GoTo("item_Daily");
  server->AddFault({.refuses = true});
  TimeManager::Instance()->SetTime(DateTime(2026, 3, 3, 0, 0, 5));
  reader.player.Wait(20);
  const auto isOfToday = [] {
    const auto* const days = NetDataHelper::GetDailyPictureDataList();
    const auto newest = NetDataHelper::GetDailyPictureData(days->at(0));
    return newest->GetUnlockDate().Date() == DataHelper::GetDate();
  };
  EXPECT_FALSE(isOfToday());
  server->ClearFaults();
  EXPECT_TRUE(reader.player.WaitFor(isOfToday, 70));
}

TEST(GalleryLists, StayTheSameWhenRestartingAfterRandomPlay)
{
  const char* const full = std::getenv("FULL_TESTS");
  for (int seed = 1; seed <= (full ? 10 : 1) && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Reader reader(MakeQuickServer());
    Random::Seed(std::uint64_t(seed));
    RandomPlayer hands(reader.player.App(), {.pause = 0});
    hands.Play(3600);
    hands.LiftAll();
    if (Application::IsQuitting())  // the random touches can also end the game
      reader.player.Restart();
    reader.LookAtAll();
    const Lists before = reader.LookAtAll();
    reader.player.Restart();
    ExpectSame(reader.LookAtAll(), before);
  }
}

// After each change, all lists must show the same as after a restart.
TEST(GalleryLists, UpdateAfterPaintingOrDeletingWithoutARestart)
{
  Reader reader(MakeListServer());
  Player& player = reader.player;
  const std::vector<std::pair<std::string, std::function<void()>>> changes = {
      {"painted",
       [&] {
         reader.Open("picture1");
         player.PaintAll();
         player.Wait(10);
       }},
      {"liked", [] { DataHelper::RecordFavouritePic("picture5"); }},
      {"synced",
       [] {
         PlayerDataProxy::Get()->SaveFinishedPicBySync("picture5", "");
         PlayerDataProxy::Get()->WriteToFile();
         GameResponse::Data::onMyPictureSyncFinish.Raise({});
       }},
      {"recovered",
       [] {
         PlayerDataProxy::Get()->SavePicByDataRecover("picture2", true, 1, "");
         PlayerDataProxy::Get()->WriteToFile();
         GameResponse::Data::onPicDataRecovered.Raise({"picture2"});
       }},
      {"finished ones hidden", [] { HideColoured(true); }},
      {"finished ones shown", [] { HideColoured(false); }},
      {"blocked",
       [] {
         DataHelper::AddDislikePicture({"picture2", "picture7"});
       }},
      {"shown again",
       [] {
         DataHelper::RemoveDislikePicture({"picture2", "picture7"});
       }},
      {"deleted",
       [] {
         DataHelper::DeletePicSaveData("picture5", true);
         UIBridge::onAfterDeletePicture.Raise({"picture5"});
       }},
      {"finished ones hidden once more", [] { HideColoured(true); }},
      {"all deleted", [] { DataHelper::DeletePlayerData(); }}};
  reader.LookAtAll();
  for (const auto& [name, change] : changes) {
    SCOPED_TRACE(name);
    change();
    player.Wait(1);
    const Lists now = reader.LookAtAll();
    player.Restart();
    ExpectSame(reader.LookAtAll(), now);
  }
}

// Deleting the account also deletes the player's works on this device. All lists must show that without a
// restart. Accounts can only be deleted on iOS.
TEST(GalleryLists, UpdateAfterDeletingTheAccountWithoutARestart)
{
  const SharedAccounts accounts;
  Reader reader(MakeListServer(), "IOS");
  Player& player = reader.player;
  HideColoured(true);
  for (const char* const picture : {"picture1", "picture3"}) {
    reader.Open(picture);
    player.PaintAll();
    player.Wait(10);
  }
  reader.Rest();
  DataHelper::PlayerLogin(LoginType::Apple);
  ASSERT_TRUE(player.WaitFor([] { return DataHelper::IsPlayerLogined(); }));
  ASSERT_TRUE(player.WaitFor([&] { return accounts.Get("users.picList").GetSize() > 0; }));
  const Lists before = reader.LookAtAll();
  std::optional<AccountDeletion::Result> result;
  AccountDeletion::Begin(AccountInfoManager::Instance(), [&result](auto answer) { result = answer; });
  ASSERT_TRUE(player.WaitFor([&result] { return result.has_value(); }));
  EXPECT_EQ(*result, AccountDeletion::Result::Deleted);
  const Lists now = reader.LookAtAll();
  for (const char* const list : {"gallery, All", "works, finished"})
    EXPECT_NE(before.at(list).FindDifference(now.at(list)), "") << list;
  player.Restart();
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
  ExpectSame(reader.LookAtAll(), now);
}

// The server sends banners from the player's third day on. The banner in front must stay there after a
// picture was opened, and a changed banner must show its new title.
TEST(GalleryBanners, TheFrontOneStaysAfterOpeningAPicture)
{
  // turns off random delays of worker threads, since banners change after exact seconds
  const SlowWorkers none{0, 0};
  const auto server = MakeQuickServer();
  Reader reader(server);
  for (const char* const method : {"customRecommend", "getBannerConfig"})
    server->AddFault({.path = method, .delay = 8});
  // Removes the season's banner, which would hide all others.
  server->AddFault({.path = "/commonConfig", .body = R"({"data": {"length": 0, "list": []}})"});
  for (int day = 3; day <= 4; ++day) {
    reader.time = DateTime(2026, 3, day, 15, 0, 0);
    reader.player.Restart();
  }
  Player& player = reader.player;
  // This window covers the gallery, so banners that arrive below it don't count as shown.
  UIManager::Instance()->ShowWindow<Panel_BlockedPicture>();
  Reports reports;
  reports.Take();
  player.Wait(12);
  EXPECT_EQ(reports.Take().find("bannershow"), std::string::npos);
  reader.Rest();
  EXPECT_NE(reports.Take().find("bannershow"), std::string::npos);
  const auto getRing = [&] {
    return player.App().Find("GameMainWindow")->GetAllBelow<GalleryWindowBannersSr>().at(0);
  };
  ASSERT_TRUE(
      player.WaitFor([&] { return !getRing()->GetObject().GetAllBelow<RecommendBanner>().empty(); }, 20))
      << "its pictures came late";
  const auto banners = getRing()->GetObject().GetAllBelow<BannerBaseItem>();
  ASSERT_FALSE(banners.empty());
  getRing()->TurnTo(*banners.back()->GetObject().GetParent());
  player.Wait(1);
  const int chosen = getRing()->GetChoosingIndex();
  ASSERT_GT(chosen, 0);
  reader.OpenAndLeave();
  EXPECT_EQ(getRing()->GetChoosingIndex(), chosen);

  NetBannerConfig changed = NetDataHelper::GetNetBannerConfigs()->back();
  changed.titleKey = "another title";
  banners.back()->SetItem(changed);
  EXPECT_EQ(banners.back()->GetObject().Find("title")->Get<Text>()->GetText(), "another title");
}
