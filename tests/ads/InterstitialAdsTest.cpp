/*
 * Drives the rules for interstitial ads: which occasions count, how many ads are allowed, how far
 * apart they must be, and when a return to the game may show one. The first four tests use Rules,
 * which starts an Application, gives it switches and a saved rule, and lets the phone finish its
 * ads after a second. Whether an ad was shown is read from the phone's recorded calls, and reading
 * them empties the record, so each check covers the time since the last one. The final test runs a
 * whole Player with its own server.
 */
#include "ads/AdManager.h"
#include "analytics/AdEvents.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/StepFor.h"
#include "framework/ScreenOpeners.h"
#include "phone/LocalPhone.h"
#include "sample/SampleServer.h"
#include "tests/data/RewardDays.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

using Switches = std::map<std::string, std::string>;

// A player to whom the game shows interstitial ads.
struct Rules {
  // interstitialRule is a rule of the server that applies to all players, such as {"rule": "inter_max",
  // "value": 2}.
  explicit Rules(const Switches& switches = {}, const std::string& interstitialRule = "{}")
  {
    // The rule becomes the one element of interAdControl; the default "{}" puts an object without
    // a rule there. The member "app" is constructed before this body runs.
    Files::Save("NetConfig/__NetAdStrategyDataProxy.ncfg",
                R"({"version": 1, "configs": [{"id": 1, "interAdControl": [)" + interstitialRule + "]}]}");
    RewardDays::Start(0);
    Settings::Set("ads", "video, interstitial");
    for (const char* const ad : {"ShowRewardVideo", "ShowInterstitialAD"})
      LocalPhone::Current()->SetAnswer(ad, PhoneAnswer::Finished, 1);
    // Delivers the switches by raising the event for a loaded config, so no server is needed.
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = switches});
    LocalPhone::Current()->RecordCalls();
  }
  static void FinishPictures(int count)
  {
    // Raises the event for a finished picture without painting one, which is enough to advance the
    // count that the triggers look at.
    for (int i = 0; i < count; ++i)
      GameResponse::Paint::onPreFinishAllPaint.Raise({});
  }
  bool HasShownOne()
  {
    const auto calls = LocalPhone::Current()->TakeCalls();
    return std::ranges::count(calls, "ShowInterstitialAD", &LocalPhone::NativeCall::method) > 0;
  }
  // Reaches a point where an interstitial may be shown, and returns whether one was. Takes two seconds.
  bool Meets(IVTrigger trigger = IVTrigger::finish)
  {
    // Forgets earlier calls, so that an ad shown before isn't taken for one shown here.
    LocalPhone::Current()->TakeCalls();
    if (ScreenOpeners::IsInterstitialDue(trigger))
      ScreenOpeners::ShowInterstitial("cat", StatisticsHelper::Scenes_ShowAd::finish_color);
    // The phone answers after one second, so the ad has begun and ended before the next check.
    StepFor(app, 2);
    return HasShownOne();
  }
  void LeaveFor(float seconds)
  {
    app.SetPaused(true);
    app.Step(seconds);
    // An ad on return is requested after resuming, so callers can check for it once the half
    // second below has passed.
    app.SetPaused(false);
    StepFor(app, 0.5f);
  }

  Application app;
};

constexpr char always[] = "enter:0,-1|exit:0,-1|finish:0,-1";

// Whether an interstitial is due on a given day after a number of finished pictures.
struct Trigger {
  Switches switches;
  int finished, day;
  IVTrigger trigger;
  bool isDue;
};

}  // namespace

TEST(InterstitialAds, BeginAfterEnoughPicturesOrDays)
{
  using enum IVTrigger;
  // An entry reads occasion:pictures,day. Reaching either number is enough: with exit:3,2, three
  // pictures on day 1 will do, and so will day 2 without a picture, but not day 1 without one. The
  // unknown occasion and the trailing bar must not disturb the other entries.
  const Switches all = {{"set_trigger_ad_show", "enter:5,-1|exit:3,2|finish:0,-1|other:0,0|"}};
  // Entries that can't be read must leave the defaults in force: entering still needs three
  // pictures, and leaving shows nothing.
  const Switches broken = {{"set_trigger_ad_show", "enter:5|exit:a,b|||:"}};
  const Switches none = {{"set_trigger_ad_show", "enter:-1,-1|exit:-1,-1|finish:-1,-1"}};
  // With 0, entering is due before a picture is finished but not after the first one. With 1, it
  // isn't due before the first one.
  const Switches atOnce = {{"inter_open_enter_num", "0"}}, later = {{"inter_open_enter_num", "1"}};
  const Trigger table[] = {
      {{}, 2, 9, enter, false},     {{}, 3, 1, enter, true},     {{}, 3, 1, finish, true},
      {all, 4, 9, enter, false},    {all, 5, 1, enter, true},    {all, 0, 1, exit, false},
      {all, 0, 2, exit, true},      {all, 3, 1, exit, true},     {all, 0, 1, finish, true},
      {broken, 2, 9, enter, false}, {broken, 3, 1, enter, true}, {broken, 9, 9, exit, false},
      {none, 9, 9, finish, false},  {atOnce, 0, 1, enter, true}, {atOnce, 1, 1, enter, false},
      {later, 0, 1, enter, false},
  };
  for (const Trigger& row : table) {
    SCOPED_TRACE(&row - table);
    // Each row gets new Rules, so the pictures finished for one row don't count for the next.
    Rules rules(row.switches);
    GlobalData::retentionDayCount = row.day;
    rules.FinishPictures(row.finished);
    EXPECT_EQ(rules.Meets(row.trigger), row.isDue);
  }
}

TEST(InterstitialAds, StopAtTheDailyLimit)
{
  for (const int limit : {2, 0}) {
    SCOPED_TRACE(limit);
    // An inter_cd of 0 removes the minimum time. The tries are only two seconds apart, and the
    // daily limit alone should stop them.
    Rules rules({{"set_trigger_ad_show", always}, {"inter_cd", "0"}},
                R"({"rule": "inter_max", "value": )" + std::to_string(limit) + "}");
    const int shown = std::max(limit, 1);  // the first check of a day always allows an ad
    for (int day = 0; day < 3; ++day) {
      // Four tries of two seconds each stay within the date, and the next date must start a new
      // count. A limit of 2 gives yes, yes, no, no on each day; a limit of 0 gives yes, no, no,
      // no.
      RewardDays::SetTime(RewardDays::GetDate(day).AddHours(23));
      for (int i = 0; i < 4; ++i)
        EXPECT_EQ(rules.Meets(), i < shown) << day << " " << i;
    }
  }
}

TEST(InterstitialAds, KeepAMinimumTimeApart)
{
  for (const bool countsRealTime : {false, true}) {
    SCOPED_TRACE(countsRealTime);
    Rules rules({{"set_trigger_ad_show", always}, {"inter_cd_time_type", countsRealTime ? "B" : "A"}},
                R"({"rule": "inter_cd", "value": 30})");
    EXPECT_TRUE(rules.Meets());
    // Meets itself takes two seconds, so the second try comes about 27 seconds after the first ad
    // began and the third about 33 seconds after it, on either side of the 30.
    StepFor(rules.app, 25);
    EXPECT_FALSE(rules.Meets());
    StepFor(rules.app, 4);
    EXPECT_TRUE(rules.Meets());
    // The next try comes 42.5 seconds after the last ad, of which the game ran for only 2.5. The
    // result therefore shows which of the two times is counted.
    rules.LeaveFor(40);
    EXPECT_EQ(rules.Meets(), countsRealTime);
  }
}

// The phone notifies the game when the player returns to it, which can show an interstitial. A return from an
// ad doesn't count.
TEST(InterstitialAds, AreLimitedWhenThePlayerReturnsToTheGame)
{
  const Switches switches = {{"set_trigger_ad_show", always},
                             {"inter_cd", "0"},
                             {"warm_boot_inter_day", "1"},
                             {"warm_boot_inter_max", "1"},
                             {"warm_boot_inter_time", "60"}};
  for (const UICustomAdType type : {UICustomAdType::VideoAd, UICustomAdType::adInterstitialAd}) {
    for (const float seconds : {1.9f, 2.1f}) {
      SCOPED_TRACE(std::to_string(int(type)) + " " + std::to_string(seconds));
      // New for each case, since warm_boot_inter_max allows one ad and an earlier case could have
      // used it up.
      Rules rules(switches);
      GlobalData::retentionDayCount = 1;
      AdManager& ads = *AdManager::Instance();
      bool isOver = false;
      const auto listen = [&](AdManager::Moment moment) { isOver = moment == AdManager::Moment::Watched; };
      EXPECT_TRUE(type == UICustomAdType::VideoAd ? ads.WatchVideoAD(false, listen)
                                                  : ads.ShowInterstitialAD(false, listen));
      EXPECT_TRUE(rules.app.StepUntil([&] { return isOver; }));
      // Called only to empty the record, which can hold the ad that was just watched.
      rules.HasShownOne();
      StepFor(rules.app, seconds);
      // Sent about two seconds after the ad ended, a little less or a little more. The earlier
      // message must be taken as the return from the ad itself, the later one as a return of the
      // player.
      LocalPhone::Current()->Send("OnCallWhenApplicationFront", "1");
      StepFor(rules.app, 0.5f);
      EXPECT_EQ(rules.HasShownOne(), seconds > 2);
    }
  }

  Rules rules(switches);
  GlobalData::retentionDayCount = 0;
  rules.LeaveFor(5);
  EXPECT_FALSE(rules.HasShownOne()) << "not on this day";
  GlobalData::retentionDayCount = 1;
  // The first trip uses up the one ad allowed, so the second gets none. On the third return,
  // little more than 3000 seconds have passed since the ad, which is still too soon; the fourth
  // trip adds another 3600.
  for (const auto& [seconds, isDue] : {std::pair(5, true), {5, false}, {3000, false}, {3600, true}}) {
    rules.LeaveFor(float(seconds));
    EXPECT_EQ(rules.HasShownOne(), isDue) << seconds;
    // Lets the ad end and the two seconds after it pass, or the next return could be taken for the
    // one from the ad.
    StepFor(rules.app, 5);
  }
}

// An ad strategy that applies from the player's second day on must start at midnight, without a restart of
// the game.
TEST(InterstitialAds, FollowAStrategyThatStartsAtMidnight)
{
  const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  // ad_json and user_json are JSON texts inside JSON strings, hence the escaped quotes, which the
  // raw literal passes on unchanged.
  server->AddFault(
      {.path = "adStrategy", .body = R"({"data": [{"id": 7, "ad_json": "{\"open_inter\": 1}", "user_json":
               "[{\"logic\": \"and\", \"content\": [{\"field\": \"lifeday\", \"op\": \">=\", \"value\": 2}]}]"}]})"});
  Player player({}, [&] {
    Clock::SetDeviceTime(DateTime(2026, 3, 2, 23, 59, 0).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  EXPECT_FALSE(ScreenOpeners::IsInterstitialDue(IVTrigger::finish));
  // Moves the clock from 23:59:00 to 00:00:10, into the player's second day, while the same game
  // keeps running.
  player.Wait(70);
  EXPECT_TRUE(ScreenOpeners::IsInterstitialDue(IVTrigger::finish));
}
