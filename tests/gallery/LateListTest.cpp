#include "collections/daily/DailyListPage.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/lists/TotalListItems.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "tests/play/GoHome.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

// A game that has been played on one day and is started again on a later one.
class GalleryOfLastRun : public testing::Test {
protected:
  explicit GalleryOfLastRun(int firstDay = 2) : day(firstDay) { player.Wait(3); }
  void LoadOlderPictures()
  {
    for (int page = 2; page <= 4; ++page) {
      NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(NewGalleryWindow::m_instance.Get(), 0, "",
                                                                [](auto, int) {});
      player.Wait(1);
    }
  }
  // Starts the game again and scrolls down before the server has answered. Returns a visible picture.
  std::string ScrollDownAfterAWeek()
  {
    LoadOlderPictures();
    day += 7;
    server->AddFault({.path = "/gallery", .delay = 8});
    player.Restart();
    EXPECT_TRUE(GoHome(player));
    const std::string seen = NetDataHelper::GetNetPictureList(0)->at(60);
    NewGalleryWindow::m_instance->MoveToPicItem(seen);
    return seen;
  }

  // turns off random delays of worker threads, since the new list must arrive after the old one is shown
  const SlowWorkers none{0, 0};
  const LastingFolder folder;
  const std::shared_ptr<SampleServer> server = MakeQuickServer();
  int day;  // counted from the end of February 2026
  Player player{{.dataFolder = folder.path}, [this] {
                  Clock::SetDeviceTime(DateTime(2026, 2, 28, 12, 0, 0).AddDays(day).ToUnixSeconds(), 0);
                  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
                }};
};

// A new player has scrolled down before the first answer. It replaces the few pictures that ship with the
// game.
TEST(LateFirstList, ReplacesTheBuiltInPictures)
{
  const SlowWorkers none{0, 0};  // the answer must arrive after the built-in pictures are shown
  const auto server = MakeQuickServer();
  server->AddFault({.path = "/gallery", .delay = 8});
  Player player({.size = {1080, 1920}},
                [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
  const std::string last = DataHelper::GetBuiltinPicList()->back();
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  gallery.MoveToPicItem(last);
  EXPECT_TRUE(gallery.GetPictureRectTransform(last));
  EXPECT_TRUE(player.WaitFor([] { return NetDataHelper::GetNetPictureList(0) != nullptr; }));
  player.Wait(0.5f);
  EXPECT_FALSE(gallery.GetPictureRectTransform(last));
}

TEST(ListPlace, IsReachedByAListThatGoesOnBelowIt)
{
  using Ids = std::vector<std::string>;
  const struct {
    const char* course;
    Ids list;
    bool isReached;
  } cases[] = {{"complete", {"1", "2", "3", "4", "5"}, true},
               {"not there yet", {"8", "9"}, false},
               {"ends at a visible entry", {"1", "2", "3"}, false},
               {"the last one was removed", {"1", "2", "3", "5"}, true},
               {"the last one is new again", {"4", "8", "9"}, false},
               {"the same, and it ends at a visible entry", {"4", "1", "2"}, false},
               {"empty", {}, false}};
  for (const auto& [course, list, isReached] : cases)
    EXPECT_EQ(BaseListPage::Reaches(list, {"1", "2", "3", "4"}), isReached) << course;
  EXPECT_TRUE(BaseListPage::Reaches({}, {})) << "at the start of the list";
}

// On the next day, the server's new list arrives late, while the player looks at the old one. The visible
// pictures must stay in view. On March 8th the new list has a jigsaw, on March 9th one is visible.
class LateGalleryList : public GalleryOfLastRun, public testing::WithParamInterface<int> {
protected:
  LateGalleryList() : GalleryOfLastRun(GetParam()) {}
};

TEST_P(LateGalleryList, KeepsVisiblePicturesInView)
{
  ++day;
  server->AddFault({.path = "/gallery", .delay = 5});
  player.Restart();
  const std::vector<std::string> yesterday = *NetDataHelper::GetNetPictureList(0);
  std::vector<std::string> visible;
  for (int i = 1; i <= 4; ++i) {
    const std::string name = NewGalleryWindow::m_instance->GetPicNameByIndex(i);
    if (NewGalleryWindow::m_instance->GetPictureRectTransform(name))
      visible.push_back(name);
  }
  ASSERT_GE(visible.size(), 2u);
  const SlowWorkers slow;
  ASSERT_TRUE(
      player.WaitFor([&] { return NetDataHelper::GetNetPictureList(0)->front() != yesterday.front(); }));
  player.Wait(1);
  for (const std::string& name : visible)
    EXPECT_TRUE(NewGalleryWindow::m_instance->GetPictureRectTransform(name)) << name;
}

INSTANTIATE_TEST_SUITE_P(On, LateGalleryList, testing::Values(7, 8));

// The server's first page doesn't reach back to the list of the last run. Until further pages do, the player
// can still block a picture.
TEST_F(GalleryOfLastRun, KeepsThePlaceAfterAWeek)
{
  const std::string seen = ScrollDownAfterAWeek(), blocked = NetDataHelper::GetNetPictureList(0)->at(61);
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  EXPECT_TRUE(player.WaitFor([] { return !NetDataHelper::IsNeedRequestData(0); }));
  server->ClearFaults();
  const auto isListed = [&] { return std::ranges::count(*NetDataHelper::GetNetPictureList(0), seen) > 0; };
  EXPECT_FALSE(isListed());
  DataHelper::AddDislikePicture({blocked});
  player.Wait(0.05f);
  EXPECT_FALSE(gallery.GetPictureRectTransform(blocked));
  EXPECT_TRUE(gallery.GetPictureRectTransform(seen));
  EXPECT_FALSE(isListed());
  EXPECT_TRUE(player.WaitFor(isListed, 20));
  player.Wait(1);
  EXPECT_TRUE(gallery.GetPictureRectTransform(seen));
  const std::string newest = NetDataHelper::GetNetPictureList(0)->front();
  gallery.MoveToPicItem(newest);
  EXPECT_TRUE(gallery.GetPictureRectTransform(newest));
}

// The server's first page arrives while another class is shown.
TEST_F(GalleryOfLastRun, KeepsThePlaceWhileAnotherClassIsShown)
{
  const std::string seen = ScrollDownAfterAWeek();
  player.Wait(1);
  ScreenOpeners::ChangeGalleryClass(5, true);
  EXPECT_TRUE(player.WaitFor([] { return !NetDataHelper::IsNeedRequestData(0); }));
  server->ClearFaults();
  ScreenOpeners::ChangeGalleryClass(0, true);
  player.Wait(5);
  EXPECT_TRUE(NewGalleryWindow::m_instance->GetPictureRectTransform(seen));
  EXPECT_GT(std::ranges::count(*NetDataHelper::GetNetPictureList(0), seen), 0);
}

// New pictures arrive above the player's place while another class is shown.
TEST_F(GalleryOfLastRun, KeepsThePlaceDuringNightsInAnotherClass)
{
  EXPECT_TRUE(GoHome(player));
  LoadOlderPictures();
  const std::string seen = NetDataHelper::GetNetPictureList(0)->at(60);
  NewGalleryWindow::m_instance->MoveToPicItem(seen);
  for (int night = 1; night <= 3; ++night) {
    ScreenOpeners::ChangeGalleryClass(5, true);
    player.Wait(2);
    player.App().Step(86400);
    player.Wait(2);
    ScreenOpeners::ChangeGalleryClass(0, true);
    player.Wait(5);
    EXPECT_TRUE(NewGalleryWindow::m_instance->GetPictureRectTransform(seen)) << "after night " << night;
  }
}

// The first page of daily pictures reaches back a month. After 41 days, that isn't enough for the visible
// days, but for the title of their month.
class DailyOfLastRun : public GalleryOfLastRun, public testing::WithParamInterface<int> {
protected:
  DailyOfLastRun()
  {
    day += GetParam();
    server->AddFault({.path = "/getDailyList", .delay = 8});
    player.Restart();
    EXPECT_TRUE(GoHome(player));
    player.Touch("GameMainWindow/item_Daily");
    player.Wait(1);
    page = player.App().Find("NewDailyWindow")->GetAllBelow<DailyListPage>().at(0);
    page->ScrollToDay(NetDataHelper::GetDailyPictureData(seen)->GetUnlockDate());
    player.Wait(1);
    EXPECT_TRUE(player.WaitFor([] { return !NetDataHelper::IsDailyListNeedRequest(); }));
    EXPECT_FALSE(IsListed());
  }
  bool IsListed() const { return std::ranges::count(*NetDataHelper::GetDailyPictureDataList(), seen) > 0; }
  bool IsInView(const std::string& name) const { return page->GetScrollView().FindItem(name); }

  const std::string seen = NetDataHelper::GetDailyPictureDataList()->at(3);
  DailyListPage* page = nullptr;
};

TEST_P(DailyOfLastRun, KeepsThePlaceAfterMonths)
{
  server->ClearFaults();
  EXPECT_TRUE(player.WaitFor([this] { return IsListed(); }, 20));
  player.Wait(1);
  EXPECT_TRUE(IsInView(seen));
}

// The player doesn't wait until the list reaches back to his place.
TEST_P(DailyOfLastRun, CanBeLeftForTheNewDays)
{
  const std::string newDay = NetDataHelper::GetDailyPictureDataList()->at(5);
  UIBridge::onRequestDailyScrollToDt.Raise(
      RequestDailyScrollToDtArgs(NetDataHelper::GetDailyPictureData(newDay)->GetUnlockDate()));
  player.Wait(1);
  EXPECT_TRUE(IsInView(newDay));
}

TEST_P(DailyOfLastRun, ShowsTheNewestPictureAtItsTopEvenOffline)
{
  HttpClient::SetOffline(true);
  page->ScrollToTop(nullptr);
  player.Wait(1);
  EXPECT_TRUE(IsInView(NetDataHelper::GetDailyPictureDataList()->front()));
  HttpClient::SetOffline(false);
}

INSTANTIATE_TEST_SUITE_P(DaysAway, DailyOfLastRun, testing::Values(41, 80));
