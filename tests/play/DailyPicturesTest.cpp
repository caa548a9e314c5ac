#include <set>

#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "collections/daily/CalendarItem.h"
#include "collections/daily/DailyRewardInfoComp.h"
#include "data/DailyReward.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/Text.h"
#include "framework/time/TimeManager.h"
#include "net/NetConfigDataJsonParser.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"
#include "ui/lists/PageView.h"

using namespace vessa;

namespace {

struct Days {
  explicit Days(DateTime start)
      : server(MakeSmallServer(true, R"({"daily_reward_test":"B","daily_reward":"hint,2"})")),
        player({.dataFolder = folder.path}, [this, start] {
          Clock::SetDeviceTime(start.ToUnixSeconds(), 0);
          HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
        })
  {
    GamePrefs::SetBool("HaveShowCalendarGuide", true);
    player.Touch("GameMainWindow/item_Daily");
    player.Wait(1);
  }
  static std::string GetToday() { return NetDataHelper::GetDailyPicNameByDate(DataHelper::GetDate()); }
  int GetHints() { return DataHelper::GetPropCount(PropType::Hint); }
  void Begin(const std::string& picture)
  {
    player.OpenPicture(picture);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    if (UIManager::Instance()->IsWindowShown("Panel_NewUserGuide")) {
      player.GoBack();
      player.Wait(1);
    }
  }
  void EndPainting()
  {
    player.PaintAll();
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
    ASSERT_TRUE(player.WaitFor(
        [&] { return player.App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 60));
  }
  bool IsSeen(const std::string& object)
  {
    SceneObject* const found = player.App().Find(object);
    return found && found->IsActiveInTree();
  }
  // Returns the visible reward on the card of today's picture, or null.
  DailyRewardInfoComp* FindReward()
  {
    for (auto* const reward : player.App().Find("GameMainWindow")->GetAllBelow<DailyRewardInfoComp>()) {
      if (reward->IsActive())
        return reward;
    }
    return nullptr;
  }
  // "state" is "notFinish", "notGet" or "got".
  bool ShowsReward(const std::string& state)
  {
    const auto* const reward = FindReward();
    return reward && reward->GetObject().Find(state)->IsActiveInTree();
  }
  std::vector<CalendarItem*> GetCalendarDays()
  {
    auto days = player.App().Find("Panel_Canlendar")->GetAllBelow<CalendarItem>();
    std::erase_if(days, [](CalendarItem* day) { return !day->GetObject().IsActiveInTree(); });
    return days;
  }

  const LastingFolder folder;
  std::shared_ptr<SampleServer> server;
  Player player;
};

}  // namespace

TEST(DailyPictures, GiveOneRewardAndChangeAtMidnight)
{
  Days days(DateTime(2026, 3, 7, 12, 0, 0));
  Player& player = days.player;
  const std::string today = Days::GetToday();
  ASSERT_FALSE(today.empty());
  const int hints = days.GetHints();
  days.Begin(today);
  days.EndPainting();
  player.Touch("Panel_PaintFinish/btn_continue");
  ASSERT_TRUE(player.WaitForWindow("Panel_DailyRewardTipView"));
  EXPECT_EQ(days.GetHints(), hints + 2);
  player.Touch("Panel_DailyRewardTipView/btn");
  ASSERT_TRUE(
      player.WaitFor([] { return !UIManager::Instance()->IsWindowShown("Panel_DailyRewardTipView"); }));
  EXPECT_TRUE(days.ShowsReward("got"));

  player.Restart();
  player.Touch("GameMainWindow/item_Daily");
  player.Wait(1);
  EXPECT_TRUE(days.ShowsReward("got"));
  EXPECT_EQ(days.GetHints(), hints + 2);

  TimeManager::Instance()->SetTime(DateTime(2026, 3, 7, 23, 59, 55));
  player.Wait(10);
  const std::string tomorrow = Days::GetToday();
  ASSERT_FALSE(tomorrow.empty());
  EXPECT_NE(tomorrow, today);
  EXPECT_TRUE(player.FindPicture(tomorrow));
  EXPECT_TRUE(days.ShowsReward("notFinish"));
}

// The game is closed before the reward was paid. The reward must be available after the restart.
TEST(DailyPictures, OfferAnUnclaimedRewardAfterARestart)
{
  Days days(DateTime(2026, 3, 7, 12, 0, 0));
  Player& player = days.player;
  const int hints = days.GetHints();
  days.Begin(Days::GetToday());
  days.EndPainting();
  player.Restart();
  EXPECT_EQ(days.GetHints(), hints);
  const auto hasRedPoint = [&] { return days.IsSeen("GameMainWindow/item_Daily/redPoint"); };
  EXPECT_TRUE(hasRedPoint());
  player.Touch("GameMainWindow/item_Daily");
  player.Wait(1);
  ASSERT_TRUE(days.ShowsReward("notGet"));
  player.App().Tap(Player::MiddleOf(days.FindReward()->GetObject()));
  ASSERT_TRUE(player.WaitForWindow("Panel_DailyRewardTipView"));
  player.Touch("Panel_DailyRewardTipView/btn");
  player.Wait(2);
  EXPECT_TRUE(days.ShowsReward("got"));
  EXPECT_EQ(days.GetHints(), hints + 2);
  player.Touch("GameMainWindow/item_Gallery");
  EXPECT_FALSE(hasRedPoint());
}

TEST(DailyPictures, GiveTheirRewardIfFinishedAfterMidnight)
{
  Days days(DateTime(2026, 3, 7, 23, 58, 0));
  Player& player = days.player;
  const int hints = days.GetHints();
  days.Begin(Days::GetToday());
  player.PaintColour(1);
  TimeManager::Instance()->SetTime(DateTime(2026, 3, 8, 0, 3, 0));
  player.Wait(2);
  days.EndPainting();
  ASSERT_TRUE(player.WaitForWindow("Panel_DailyRewardTipView"));
  player.Touch("Panel_DailyRewardTipView/btn");
  EXPECT_TRUE(player.WaitForWindow("RewardAniWindow"));
  player.Wait(2);
  EXPECT_EQ(days.GetHints(), hints + 2);
}

TEST(DailyPictures, GiveTheirRewardIfClosedAfterMidnight)
{
  Days days(DateTime(2026, 3, 7, 23, 58, 0));
  Player& player = days.player;
  const int hints = days.GetHints();
  days.Begin(Days::GetToday());
  days.EndPainting();
  TimeManager::Instance()->SetTime(DateTime(2026, 3, 7, 23, 59, 58));
  player.Wait(5);
  player.Touch("Panel_PaintFinish/btn_continue");
  ASSERT_TRUE(player.WaitForWindow("Panel_DailyRewardTipView"));
  EXPECT_EQ(days.GetHints(), hints + 2);
}

// Another pop-up is due at the same time as the reward. The reward is shown now, the pop-up on a later return
// to the main window.
TEST(DailyPictures, TheirRewardPostponesOtherPopUps)
{
  Days days(DateTime(2026, 3, 7, 12, 0, 0));
  Player& player = days.player;
  for (const int day : {7, 8}) {
    TimeManager::Instance()->SetTime(DateTime(2026, 3, day, 12, 0, 0));
    player.Wait(3);
    days.Begin(Days::GetToday());
    days.EndPainting();
    PopUITaskMananger::Instance()->QueueWhenDue(
        {.window = "Panel_AccountLoginChoice", .isDue = [] { return true; }});
    player.Touch("Panel_PaintFinish/btn_continue");
    ASSERT_TRUE(player.WaitForWindow("Panel_DailyRewardTipView")) << day;
    player.Touch("Panel_DailyRewardTipView/btn");
    player.Wait(5);
    EXPECT_EQ(UIManager::Instance()->GetCurrentTopWindow(), GameMainWindow::instance.Get());
  }
}

// Turns the calendar back to its first month, while the server is slow and sometimes refuses. Each month must
// be shown, and no part of the list may be loaded twice.
TEST(Calendar, LoadsEachMonthOnceBackToTheFirst)
{
  Days days(DateTime(2026, 3, 7, 12, 0, 0));
  Player& player = days.player;
  days.server->TakeLog();
  const std::string method = "getDailyList";
  days.server->AddFault({.path = method, .delay = 0.3});
  player.Touch("CalendarGuideTarget");
  int pages = 1;
  while (days.IsSeen("Panel_Canlendar/btn_page_pre")) {
    if (++pages % 10 == 0)
      days.server->AddFault({.path = method, .times = 1, .refuses = true, .delay = 0.3});
    player.Touch("Panel_Canlendar/btn_page_pre");
    ASSERT_TRUE(player.WaitFor([&] { return !days.GetCalendarDays().empty(); }, 20)) << pages;
  }
  EXPECT_EQ(pages, 72);

  std::set<std::string> asked;
  int refusals = 0;
  for (const SampleRequest& request : days.server->TakeLog()) {
    if (request.path.find(method) == std::string::npos)
      continue;
    refusals += request.status != 200;
    EXPECT_TRUE(request.status != 200 || asked.insert(request.Get("start_date")).second)
        << request.Get("start_date") << " was asked for twice";
  }
  EXPECT_EQ(refusals, 7);

  const auto shown = days.GetCalendarDays();
  const auto day = std::ranges::find(shown, DateTime(2020, 4, 28), &CalendarItem::GetDay);
  ASSERT_NE(day, shown.end());
  player.App().Tap(Player::MiddleOf((*day)->GetObject()));
  player.Wait(1);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_Canlendar"));
  EXPECT_TRUE(player.FindPicture(NetDataHelper::GetDailyPicNameByDate(DateTime(2020, 4, 28))));
}

// The calendar can't be closed until it has opened. So a touch on a day must not scroll the list behind it.
TEST(Calendar, IgnoresTouchesOnDaysWhileItOpens)
{
  const SlowWorkers none{0, 0};  // so that the calendar is still opening at the touch
  Days days(DateTime(2026, 3, 27, 12, 0, 0));
  Player& player = days.player;
  ASSERT_TRUE(player.App().Tap("CalendarGuideTarget"));
  player.Wait(0.35f);
  ASSERT_TRUE(UIManager::Instance()->GetWindow("Panel_Canlendar")->IsLock());
  player.App().Tap(Player::MiddleOf(days.GetCalendarDays().at(2)->GetObject()));
  player.Wait(1);
  const ScrollView& list = *player.App().Find("NewDailyWindow")->GetAllBelow<ScrollView>().at(0);
  EXPECT_LT(list.GetContentPosition().y, 1);
}

// Some servers send 1 January of the year 1 for "no date", and earlier versions of the game have stored it.
// Such records must be ignored.
TEST(DailyPictures, AreIgnoredWithoutADate)
{
  Days days(DateTime(2026, 3, 7, 12, 0, 0));
  const auto names = *NetDataHelper::GetDailyPictureDataList();
  TempData_DailyPicture undated;
  undated.picName = names.back();
  NetDailyDataProxy::Get()->AddPreloadPicture({undated});
  ASSERT_EQ(NetDataHelper::GetDailyPictureData(names.back())->GetUnlockDate(), DateTime::Min());
  days.server->AddFault({.path = "getDailyList", .refuses = true});
  days.player.Restart();
  days.player.Touch("GameMainWindow/item_Daily");
  EXPECT_EQ(*NetDataHelper::GetDailyPictureDataList(), names);
  EXPECT_TRUE(days.player.FindPicture(names.front()));

  JsonValue sent;
  FromJson(R"({"picName":"any","picUnlockDate":"00010101"})", sent);
  EXPECT_FALSE(NetConfigDataJsonParser::ParseToDailyPicture(sent));
}

TEST(Calendar, LimitsRequestsWhenTheServerRefuses)
{
  Days days(DateTime(2026, 3, 7, 12, 0, 0));
  days.server->AddFault({.path = "getDailyList", .refuses = true});
  days.player.Touch("CalendarGuideTarget");
  for (int i = 0; i < 5; ++i)
    days.player.Touch("Panel_Canlendar/btn_page_pre");
  days.server->TakeLog();
  days.player.Wait(30);
  const auto log = days.server->TakeLog();
  EXPECT_LE(std::ranges::count_if(log,
                                  [](const SampleRequest& request) {
                                    return request.path.find("getDailyList") != std::string::npos;
                                  }),
            11);
}

TEST(Calendar, TurnsByOneMonthPerArrowTouchOrWheelStep)
{
  Days days(DateTime(2026, 3, 7, 12, 0, 0));
  Player& player = days.player;
  player.Touch("CalendarGuideTarget");
  const auto tap = [&](const char* arrow, int times) {
    for (int i = 0; i < times; ++i)
      EXPECT_TRUE(player.App().Tap(std::string("Panel_Canlendar/") + arrow));
  };
  const PageView& pages = *player.App().Find("Panel_Canlendar")->GetAllBelow<PageView>().at(0);
  const auto expectMonth = [&](DateTime month) {
    player.Wait(2);
    EXPECT_EQ(std::any_cast<DateTime>(pages.GetMainItem()->GetMyData()), month);
    EXPECT_EQ(player.App().Find("Panel_Canlendar/txt_date")->Get<Text>()->GetText(),
              month == DateTime(2025, 5, 1) ? "May 2025" : "Aug 2025");
    EXPECT_NEAR(pages.GetMainItem()->GetViewportBounds().x, 0, 0.01f);
  };
  tap("btn_page_pre", 10);
  expectMonth(DateTime(2025, 5, 1));
  tap("btn_page_next", 5);
  tap("btn_page_pre", 1);
  const Vec2 middle = Player::MiddleOf(pages.GetObject());
  player.App().SendWheel(middle, {0, 1});
  // The mouse wheel turns at most one page in 0.25 s.
  player.Wait(0.3f);
  for (int i = 0; i < 10; ++i) {  // a touchpad sends many small steps, with rounding errors
    player.App().SendWheel(middle, {0, i < 9 ? -0.1f : -0.101f});
    player.App().Step();
  }
  tap("btn_page_pre", 1);
  expectMonth(DateTime(2025, 8, 1));
}

// The server replaces the picture of 10 January. A month later, the newest page no longer contains that day.
TEST(Calendar, HasTheSamePicturesAsTheListAfterARestart)
{
  const LastingFolder folder;
  const auto server = MakeSmallServer(true);
  DateTime now;
  const auto answer = [&](DateTime today, const std::vector<std::pair<const char*, const char*>>& pictures) {
    std::string list;
    for (const auto& [name, day] : pictures)
      list += Format(R"({0}{"picName":"{1}","picUnlockDate":"{2}"})", list.empty() ? "" : ",", name, day);
    now = today;
    server->ClearFaults();
    server->AddFault(
        {.path = "getDailyList", .body = R"({"data":{"isEnd":false,"picList":[)" + list + "]}}"});
  };
  answer({2026, 1, 10, 12}, {{"old", "20260110"}});
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(now.ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  player.Wait(3);
  answer({2026, 1, 11, 12}, {{"next", "20260111"}, {"new", "20260110"}});
  player.Restart();
  player.Wait(3);
  answer({2026, 2, 11, 12}, {{"last", "20260211"}, {"first", "20260112"}});
  for (int run = 0; run < 2; ++run) {
    player.Restart();
    player.Wait(3);
    EXPECT_EQ(NetDataHelper::GetDailyPicNameByDate({2026, 1, 10}), "new");
  }
}
