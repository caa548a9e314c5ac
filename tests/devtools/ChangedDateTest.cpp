/*
 * Checks the debug options that move the date of the game while the device clock starts at a fixed
 * moment. One test restarts the game on the same folder and expects the moved date to continue
 * until it is reset. The other adds days one at a time and expects each to begin once, with fresh
 * pictures and a correct countdown. In both, BeginAt supplies the step that sets the clock and the
 * time for a Player.
 */
#include <cstdlib>

#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/scene/Scenes.h"
#include "framework/events/Common.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"
#include "ui/texts/CountDownAgent.h"

using namespace vessa;

namespace {

const DateTime present(2026, 3, 2, 15, 0, 0);

std::function<void()> BeginAt(const std::string& time)
{
  // Captures the text by value, because the function is run later by Player.
  return [time] {
    Clock::SetDeviceTime(present.ToUnixSeconds(), 0);
    Settings::Set("time", time);
  };
}

// Records the days that begin while the game runs.
struct Calendar : Tracked {
  Calendar() { GameResponse::Common::onEnterTomorrow.Subscribe(this, &Calendar::OnEnterTomorrow); }
  // Cuts off the time of day, so entries compare equal to plain dates.
  void OnEnterTomorrow(const EnterTomorrowArgs& args) { entered.push_back(args.nowTime.Date()); }

  std::vector<DateTime> entered;
};

}  // namespace

TEST(ChangedDate, IsKeptAcrossRestartsUntilReset)
{
  const LastingFolder folder;
  {
    Player player({.dataFolder = folder.path}, BeginAt("2025-02-10 09:00"));
    DateTime registered;
    EXPECT_TRUE(GlobalData::TryGetRegisterDateTime(registered));
    EXPECT_EQ(registered, DateTime(2025, 2, 10));
    EXPECT_EQ(DebugOptions::Do("AddDay"), "");
    // The day of registration counts as the first, so one added day gives 2.
    EXPECT_EQ(GlobalData::activeDayCount, 2);
  }
  Player player({.dataFolder = folder.path}, BeginAt(""));
  EXPECT_EQ(DataHelper::GetDate(), DateTime(2025, 2, 11));
  EXPECT_EQ(GlobalData::activeDayCount, 2);
  EXPECT_EQ(DebugOptions::Do("Time now"), "");
  EXPECT_EQ(DataHelper::GetDate(), present.Date());
  // From 10 February 2025 to 2 March 2026 are 385 days, and the first day counts too, which gives
  // 386.
  EXPECT_EQ(GlobalData::retentionDayCount, (present.Date() - DateTime(2025, 2, 10)).Days() + 1);
}

TEST(ChangedDate, EachAddedDayStartsOnceWithNewPictures)
{
  // 40 days end in March 2025, while the full run of 400 also crosses a new year.
  const int days = std::getenv("FULL_TESTS") ? 400 : 40;
  Player player({}, BeginAt("2025-02-10 09:00"));
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  Calendar calendar;
  TimeSpan rest;
  CountDownAgent& countDown = Scenes::Root().AddChild("countDown").Add<CountDownAgent>();
  countDown.m_actionPreSecond.Set(&calendar, [&rest](TimeSpan left) { rest = left; });
  countDown.SetEndTime(DateTime(2027, 1, 1));
  for (int day = 1; day <= days; ++day) {
    const DateTime today = DateTime(2025, 2, 10).AddDays(day);
    SCOPED_TRACE(today.ToString("yyyy-MM-dd"));
    EXPECT_EQ(DebugOptions::Do("AddDay"), "");
    // Exactly one entry is allowed, so a day that is skipped or announced twice fails. Clearing
    // the list afterwards prepares the next round.
    EXPECT_EQ(calendar.entered, std::vector{today});
    calendar.entered.clear();
    NetDailyDataProxy::Get()->LoadPictureListByPullDown([](NetLoadResponseType) {});
    // Gives the request for pictures and the countdown time to act before their results are read.
    player.Wait(1);
    // The day has already begun, so one whole day less remains: on 11 February 2025 it is 689 - 1
    // = 688.
    EXPECT_EQ(rest.Days(), (DateTime(2027, 1, 1) - today).Days() - 1);
    EXPECT_NE(NetDataHelper::GetDailyPicNameByDate(today), "");
    const std::string& newest = NetDataHelper::GetNetPictureList(0)->front();
    EXPECT_EQ(DataHelper::GetPicDataWithType(newest, DataHelper::PicTypeInUI::gallery)->GetUnlockDate(),
              today);
  }
  EXPECT_EQ(GlobalData::activeDayCount, days + 1);
}
