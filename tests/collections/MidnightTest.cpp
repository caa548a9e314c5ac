#include "app/Entrances.h"
#include "collections/CollectionCard.h"
#include "collections/daily/CalendarMonth.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "net/NetConfigDataLoader.h"
#include "tests/play/GoHome.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

std::string MakeFeature(const std::string& id, const std::string& day)
{
  return R"({"featureId":")" + id + R"(","titleKey":"T","listPicPath":"","detailPicPath":"","unlockDate":")" +
         day + R"(","featureLength":1,"pics":["picture:picture1"]})";
}

// The game stays open at midnight on the last day of March.
struct MidnightUpdate : testing::Test {
  // Returns the visible text with this name and parent, or "" if there is none.
  std::string GetText(const char* window, const std::string& parent, const std::string& name)
  {
    for (Text* const text : player.App().Find(window)->GetAllBelow<Text>()) {
      const SceneObject& object = text->GetObject();
      if (object.IsActiveInTree() && object.name == name && object.GetParent()->name == parent)
        return text->GetText();
    }
    return "";
  }
  std::string ListNew()
  {
    std::string ids;
    for (CollectionCard* const card : player.App().Find("NewsWindow")->GetAllBelow<CollectionCard>()) {
      if (card->GetObject().IsActiveInTree() && card->GetObject().Find("newTag")->IsActive())
        ids += card->GetId();
    }
    return ids;
  }
  void PassMidnight() { player.Wait(40); }

  const std::shared_ptr<SampleServer> server = MakeSmallServer(
      true, R"({"event_test":"Collection,News","mypaint_total_data":"B"})",
      {{"features.json", "[" + MakeFeature("b", "20260401") + "," + MakeFeature("a", "20260331") + "]"}});
  Player player{{}, [this] {
                  Clock::SetDeviceTime(DateTime(2026, 3, 31, 23, 59, 30).ToUnixSeconds(), 0);
                  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
                }};
};

}  // namespace

TEST_F(MidnightUpdate, MovesTheNewMarkToTodaysCollection)
{
  player.Touch("GameMainWindow/item_News");
  player.Wait(2);
  EXPECT_EQ(ListNew(), "a");
  PassMidnight();
  EXPECT_EQ(ListNew(), "b");
}

TEST_F(MidnightUpdate, CountsAnotherDayOfPlay)
{
  player.Touch("GameMainWindow/item_Mine");
  EXPECT_EQ(GetText("NewPaintedWindow", "days", "figure"), "1");
  PassMidnight();
  EXPECT_EQ(GetText("NewPaintedWindow", "days", "figure"), "2");
}

TEST_F(MidnightUpdate, AddsTheNextMonthToTheCalendar)
{
  player.Touch("GameMainWindow/item_Daily");
  player.Touch("GameMainWindow/CalendarGuideTarget");
  ASSERT_TRUE(player.WaitForWindow("Panel_Canlendar"));
  const std::string march = GetText("Panel_Canlendar", "rect_scaleRoot", "txt_date");
  PassMidnight();
  EXPECT_EQ(GetText("Panel_Canlendar", "rect_scaleRoot", "txt_date"), march) << "nobody has turned it";
  player.Touch("Panel_Canlendar/btn_page_next");
  player.Wait(1);
  const std::string april = GetText("Panel_Canlendar", "rect_scaleRoot", "txt_date");
  EXPECT_NE(april, march);

  // The clock was wrong and is set back to March. The calendar must not open on April, the month shown last.
  player.GoBack();
  Clock::SetDeviceTime(DateTime(2026, 3, 20, 12, 0, 0).ToUnixSeconds(), 0);
  const Tracked owner;
  // the game gets the time from each answer of the server
  NetConfigDataLoader::RequestBannerConfig(&owner, [](auto) {});
  player.Wait(3);
  player.Touch("GameMainWindow/CalendarGuideTarget");
  ASSERT_TRUE(player.WaitForWindow("Panel_Canlendar"));
  EXPECT_EQ(GetText("Panel_Canlendar", "rect_scaleRoot", "txt_date"), march);
  const auto months = player.App().Find("Panel_Canlendar")->GetAllBelow<CalendarMonth>();
  EXPECT_TRUE(std::ranges::any_of(months, [](auto* month) { return month->GetObject().IsActiveInTree(); }));
}

// Midnight comes while a page of the calendar turns.
TEST_F(MidnightUpdate, KeepsAMonthInTheCalendar)
{
  player.Touch("GameMainWindow/item_Daily");
  player.Touch("GameMainWindow/CalendarGuideTarget");
  ASSERT_TRUE(player.WaitForWindow("Panel_Canlendar"));
  const DateTime before = DataHelper::GetDate();
  for (int i = 0; i < 200 && DataHelper::GetDate() == before; ++i) {
    player.App().Tap(i % 2 ? "Panel_Canlendar/btn_page_next" : "Panel_Canlendar/btn_page_pre");
    player.Wait(0.2f);
  }
  player.Wait(1);
  const auto months = player.App().Find("Panel_Canlendar")->GetAllBelow<CalendarMonth>();
  EXPECT_TRUE(std::ranges::any_of(months, [](auto* month) { return month->GetObject().IsActiveInTree(); }));
}

TEST_F(MidnightUpdate, LoadsTheNewDailyPictureAfterAnOutage)
{
  player.Touch("GameMainWindow/item_Daily");
  player.Wait(1);
  const auto getDay = [this] { return GetText("NewDailyWindow", "btn", "dateText"); };
  const std::string yesterday = getDay();
  server->AddFault({.refuses = true});
  PassMidnight();
  player.Wait(60);
  EXPECT_EQ(getDay(), yesterday);
  server->ClearFaults();
  EXPECT_TRUE(player.WaitFor([&] { return getDay() != yesterday; }, 15));
}

TEST_F(MidnightUpdate, ShowsTheNewDailyPicture)
{
  player.Touch("GameMainWindow/item_Daily");
  player.Wait(1);
  EXPECT_EQ(GetText("NewDailyWindow", "btn", "dateText"), "Mar.31");
  PassMidnight();
  EXPECT_EQ(GetText("NewDailyWindow", "btn", "dateText"), "Apr.1");
}

// The player paints past midnight and then returns to the Daily tab, which shows the new picture.
TEST_F(MidnightUpdate, GivesTheDailyTabNoRedDotForASeenPicture)
{
  player.Touch("GameMainWindow/item_Daily");
  ScreenOpeners::StartPicture("picture1", false);
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  PassMidnight();
  ASSERT_TRUE(GoHome(player));
  player.Wait(1);
  EXPECT_FALSE(player.App().Find("GameMainWindow/item_Daily/redPoint")->IsActiveInTree());
}

// Two events alternate every two weeks. The entrance must change at midnight while the game is open.
TEST(NextEvent, BeginsAtMidnight)
{
  const auto server = MakeQuickServer();
  Player player({}, [&] {
    Clock::SetDeviceTime(DateTime(2026, 3, 8, 23, 50, 0).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  DebugOptions::Do("SaveOnePicFinished cat");  // events start after the first finished picture
  const auto findOpen = [] {
    std::string open;
    for (const char* const name : {"BreakBlockEntrance", "SubmitEggEntrance"})
      open += Entrances::Find(name) ? name : "";
    return open;
  };
  ASSERT_TRUE(player.WaitFor([&] { return !findOpen().empty(); }, 60));
  const std::string before = findOpen();
  player.App().Step(600);
  EXPECT_TRUE(player.WaitFor([&] { return !findOpen().empty() && findOpen() != before; }, 60)) << findOpen();
}
