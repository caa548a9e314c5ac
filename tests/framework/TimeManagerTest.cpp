/*
 * Checks the game's clock: how it follows the server, announces new days and sends regular ticks.
 * Listeners append a word for each event to a text, so one comparison covers which events came,
 * how often and in what order. The fixtures set the device's clock and then step the application,
 * and reading the text through Pass or Frame also empties it. Later fixtures build on the first:
 * TimeOffsetsTest adds a movable date, while TimeEventManagerTest stands alone with its own
 * record.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/files/Preferences.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/time/TimeEventManager.h"
#include "framework/time/TimeManager.h"
#include "framework/time/TimeOffsets.h"

using namespace vessa;

namespace {

constexpr double hour = 3600, day = 24 * hour;
// 22:00 converted as if it were UTC. The device's time zone is UTC + 1, so the real time is an hour earlier.
const double evening = DateTime(2024, 3, 30, 22, 0, 0).ToUnixSeconds();

std::string heardOfTime;

// Records the events of the clock.
struct Ear : Tracked {
  Ear()
  {
    using namespace GameResponse::Common;
    onUpdateNetTime.Subscribe(this, &Ear::OnNetTime);
    onAfterUpdateNetTime.Subscribe(this, &Ear::OnAfterNetTime);
    onPreEnterTomorrow.Subscribe(this, &Ear::OnPre);
    onEnterTomorrow.Subscribe(this, &Ear::OnEnter);
    onAfterEnterTomorrow.Subscribe(this, &Ear::OnAfter);
    eventOf<GameEventType::NetTime_Update>.Subscribe(this, &Ear::OnNetBus);
    eventOf<GameEventType::OnEnterTomorrow>.Subscribe(this, &Ear::OnEnterBus);
    eventOf<GameEventType::AfterOnEnterTomorrow>.Subscribe(this, &Ear::OnAfterBus);
    // This is a slot for one function and not an event with subscribers, so it is filled. Its
    // place in the text shows that it runs between onPreEnterTomorrow and onEnterTomorrow.
    ScreenOpeners::CheckActiveDay.Fill([](DateTime now) { heardOfTime += now.ToString("d") + " active "; });
  }
  void OnNetTime() { heardOfTime += "net "; }
  void OnAfterNetTime() { heardOfTime += "afterNet "; }
  void OnNetBus() { heardOfTime += "netBus "; }
  void OnPre() { heardOfTime += "pre "; }
  void OnEnter(const EnterTomorrowArgs& args) { heardOfTime += args.nowTime.ToString("d") + " enter "; }
  void OnAfter() { heardOfTime += "after "; }
  void OnEnterBus() { heardOfTime += "enterBus "; }
  void OnAfterBus() { heardOfTime += "afterBus "; }
};

// Gives the complete record of one new day: 31 becomes "pre 31 active 31 enter after enterBus
// afterBus ".
std::string NewDay(int day)
{
  const std::string number = std::to_string(day);
  return "pre " + number + " active " + number + " enter after enterBus afterBus ";
}

// The members are built before the constructor's body runs, so the application and the listener
// exist when the clock is set. The device gets 21:00 UTC with an offset of one hour, which the
// manager shows as 22:00.
struct TimeManagerTest : testing::Test {
  TimeManagerTest()
  {
    heardOfTime.clear();
    Clock::SetDeviceTime(evening - hour, int(hour));
    manager = TimeManager::Instance();
  }
  // Steps one second at a time, so midnight is met as in normal play. The result also includes
  // whatever was recorded before the call and not yet taken.
  std::string Pass(double seconds)
  {
    for (; seconds > 0; --seconds)
      app.Step(1);
    return std::exchange(heardOfTime, {});
  }
  // Passes the whole time in a single paused step. Events that fall due meanwhile are recorded
  // only in the next step that isn't paused.
  void Sleep(double seconds)
  {
    app.SetPaused(true);
    app.Step(float(seconds));
    app.SetPaused(false);
  }
  std::string Now() { return manager->GetTime().ToString("d HH:mm:ss"); }

  Application app;
  Ear ear;
  TimeManager* manager;
};

TEST_F(TimeManagerTest, IgnoresChangesOfTheDeviceClock)
{
  EXPECT_EQ(Now(), "30 22:00:00");
  Pass(10);
  EXPECT_EQ(Now(), "30 22:00:10");
  EXPECT_EQ(manager->OnlineSeconds(), 10);
  Clock::SetDeviceTime(evening + day, int(hour));  // the player changes the date of the device
  Pass(1);
  EXPECT_EQ(Now(), "30 22:00:11");
}

TEST_F(TimeManagerTest, UsesTheServerTimeAndReportsItOnce)
{
  // Zero doesn't count as an answer of the server.
  manager->UpdateTime(0);
  EXPECT_FALSE(manager->IsNetTime());
  manager->UpdateTime(std::uint64_t(evening - hour + 90));
  EXPECT_EQ(Now(), "30 22:01:30");
  EXPECT_EQ(TimeManager::GetCurrentTimeTick(), std::int64_t(evening - hour + 90));
  EXPECT_EQ(heardOfTime, "net afterNet netBus ");
  manager->UpdateTime(std::uint64_t(evening - hour));
  EXPECT_EQ(heardOfTime, "net afterNet netBus ");
}

TEST_F(TimeManagerTest, StartsTheNewDayAfterSleepingOvernight)
{
  manager->UpdateTime(std::uint64_t(evening - hour));
  heardOfTime.clear();
  Sleep(8 * hour);
  EXPECT_EQ(Now(), "31 06:00:00");
  EXPECT_EQ(heardOfTime, "");
  // The day is announced by the first step after waking, and the online time starts again from 0.
  EXPECT_EQ(Pass(1), NewDay(31));
  EXPECT_EQ(manager->OnlineSeconds(), 0);
}

TEST_F(TimeManagerTest, AdjustsToDaylightSavingTime)
{
  manager->UpdateTime(std::uint64_t(evening - hour));
  Sleep(4 * hour);
  Clock::SetDeviceTime(Clock::DeviceTime(), int(2 * hour));
  manager->DetermineTime();
  EXPECT_EQ(Now(), "31 03:00:00");
  // The real time is 21:00 + 4 hours = 01:00 UTC, which is evening + 3 hours. The new offset of
  // two hours turns it into 03:00 local time.
  EXPECT_EQ(manager->GetTimeSecond(), std::int64_t(evening + 3 * hour));
}

TEST_F(TimeManagerTest, EachDayIsAnnouncedOnce)
{
  const auto toServerTime = [&](int day, int hours, int minutes, int seconds) {
    const double local = DateTime(2024, 3, day, hours, minutes, seconds).ToUnixSeconds();
    manager->UpdateTime(std::uint64_t(local - hour));
  };
  toServerTime(30, 23, 59, 58);
  heardOfTime.clear();
  EXPECT_EQ(Pass(5), NewDay(31));
  toServerTime(30, 23, 59, 58);  // the server sets the clock back, so midnight is reached a second time
  EXPECT_EQ(Pass(10), "");
  toServerTime(31, 23, 59, 59);
  EXPECT_EQ(Pass(3), "pre 1 active 1 enter after enterBus afterBus ");
}

struct Troublemaker : Tracked {
  void OnEnter() { throw std::runtime_error("failed"); }
};

TEST_F(TimeManagerTest, ContinuesWhenAListenerThrows)
{
  Troublemaker troublemaker;
  GameResponse::Common::onEnterTomorrow.Subscribe(&troublemaker, &Troublemaker::OnEnter);
  Sleep(3 * hour);
  // The full record shows that the later events still follow the exception, and that the day isn't
  // announced a second time.
  EXPECT_EQ(Pass(3), NewDay(31));
  EXPECT_EQ(Now(), "31 01:00:03");
}

TEST_F(TimeManagerTest, CannotMoveTheDateWithoutDeveloperTools)
{
  const DateTime before = manager->GetTime();
  EXPECT_EQ(manager->AddDateCount(2), before);
  EXPECT_EQ(manager->AddDateCount(1), before);
  // The time stays where it is, but the requested days are still added up: 2 + 1 = 3.
  EXPECT_EQ(Preferences::Get("active_date_count"), 3);
}

struct TimeOffsetsTest : TimeManagerTest {
  TimeOffsetsTest()
  {
    TimeOffsets::Follow();
    manager->UpdateTime(std::uint64_t(evening - hour));
    heardOfTime.clear();
  }
};

TEST_F(TimeOffsetsTest, SkippingMidnightStartsANewDay)
{
  manager->AddDateCount(1);
  EXPECT_EQ(std::exchange(heardOfTime, {}), NewDay(31));
  manager->AddDateCount(1);
  // From 1 April 22:00, two hours lead exactly to midnight, which already belongs to the new day.
  manager->AddHourCount(2);
  EXPECT_EQ(Now(), "2 00:00:00");
  EXPECT_EQ(std::exchange(heardOfTime, {}), NewDay(1) + NewDay(2));
  // later answers of the server don't undo the moved time
  manager->UpdateTime(std::uint64_t(evening - hour + 5));
  EXPECT_EQ(Now(), "2 00:00:05");
  EXPECT_EQ(Pass(3), "");
}

// Setting the date back announces nothing itself but makes later days count as new again. 2021 is
// no leap year, so three seconds after 28 February 23:59:58 it is 1 March.
TEST_F(TimeOffsetsTest, DaysAreAnnouncedAgainAfterSettingTheDateBack)
{
  manager->SetTime(DateTime(2024, 4, 2, 12, 0, 0));
  manager->SetTime(DateTime(2021, 2, 28, 23, 59, 58));
  EXPECT_EQ(std::exchange(heardOfTime, {}), NewDay(2));
  EXPECT_EQ(Now(), "28 23:59:58");
  EXPECT_EQ(Pass(3), NewDay(1));
  manager->SetTrueTime();
  EXPECT_EQ(Now(), "30 22:00:03");
  manager->SetTime(DateTime(2024, 4, 2));
  EXPECT_EQ(heardOfTime, NewDay(30) + NewDay(2));
}

// Records the clock's regular events: "s" and "S" for the two events of each second, "h" for each half
// second.
struct Ticks : Tracked {
  Ticks()
  {
    eventOf<AppEventType::Tick_Second>.Subscribe(this, &Ticks::OnSecond);
    eventOf<AppEventType::Tick_HalfSecond>.Subscribe(this, &Ticks::OnHalfSecond);
    GameResponse::Common::onSecondTick.Subscribe(this, &Ticks::OnHubSecond);
  }
  void OnSecond() { heardOfTime += "s"; }
  void OnHubSecond() { heardOfTime += "S"; }
  void OnHalfSecond() { heardOfTime += "h"; }
  void RemoveHalfSecond() { TimeEventManager::Instance()->RemoveLoopTimer(AppEventType::Tick_HalfSecond); }

  // Hides the global text of the same name, so ticks are kept apart from the record of Ear.
  std::string heardOfTime;
};

struct TimeEventManagerTest : testing::Test {
  std::string Frame(float seconds)
  {
    app.Step(seconds);
    return std::exchange(ticks.heardOfTime, {});
  }

  Application app;
  Ticks ticks;
  TimeEventManager* const manager = TimeEventManager::Instance();
};

TEST_F(TimeEventManagerTest, MissedTicksFollowOnePerFrame)
{
  std::string frames;
  for (const float seconds : {2.2f, 0.016f, 0.016f, 0.016f, 0.016f})
    frames += Frame(seconds) + " ";
  // After 2.2 seconds, two second ticks and four half-second ticks are due. Each timer sends one
  // per frame, so the last two "h" come alone and the fifth frame is empty.
  EXPECT_EQ(frames, "sSh sSh h h  ");
  Clock::SetTimeScale(0);
  EXPECT_EQ(Frame(5), "");
}

TEST_F(TimeEventManagerTest, HandlersMayChangeTheTimers)
{
  eventOf<AppEventType::Tick_Second>.Subscribe(&ticks, &Ticks::RemoveHalfSecond);
  // The handler of the second tick removes the other timer before its turn in the same frame, so
  // no "h" follows.
  EXPECT_EQ(Frame(1.1f), "sS");
  EXPECT_EQ(Frame(1), "sS");
  eventOf<AppEventType::Tick_HalfSecond>.Subscribe(&ticks, &Ticks::RemoveHalfSecond);
  manager->RegistLoopTimer(AppEventType::Tick_HalfSecond, 500);
  EXPECT_EQ(Frame(0.6f), "h");
  EXPECT_EQ(Frame(0.6f), "sS");
}

TEST_F(TimeEventManagerTest, DelayedEventsAreSentOnce)
{
  manager->DelayProc(AppEventType::Tick_HalfSecond, 200);
  // The three frames end after 0.35 seconds, before the regular half-second tick, so the one "h"
  // is the delayed event.
  EXPECT_EQ(Frame(0.1f) + Frame(0.15f) + Frame(0.1f), "h");
}

}  // namespace
