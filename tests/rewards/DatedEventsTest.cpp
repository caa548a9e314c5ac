#include "app/Entrances.h"
#include "data/DataHelper.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "tests/play/Player.h"

using namespace vessa;

// Outside their dates, the events must have no entrance and must not load the records of their prizes.
TEST(DatedEvents, AppearOnlyOnTheirDates)
{
  struct Day {
    DateTime date;
    bool isChristmas, isValentine;
  };
  const Day days[] = {{{2024, 11, 30}, false, false}, {{2024, 12, 26}, false, false},
                      {{2025, 2, 9}, false, false},   {{2025, 2, 17}, false, false},
                      {{2025, 12, 10}, false, false}, {{2024, 12, 25}, true, false},
                      {{2025, 2, 10}, false, true}};
  for (const Day& day : days) {
    SCOPED_TRACE(day.date.ToString("yyyy-MM-dd"));
    const LastingFolder folder;
    double now = day.date.AddDays(-30).ToUnixSeconds();
    Player player({.dataFolder = folder.path}, [&] {
      Clock::SetDeviceTime(now, 0);
      Settings::Set("switches", "checkin_test=0");
    });
    const auto isKnown = [](const char* picture) {
      return DataHelper::GetGenericPicData(picture) != nullptr;
    };
    now += 30 * 86400;
    player.Restart();
    // Waits for the record of a check-in prize, which is loaded on every date.
    player.WaitFor([&] { return isKnown("swan-lake"); });
    player.Wait(1);
    EXPECT_EQ(isKnown("winter-lane"), day.isChristmas);
    EXPECT_EQ(isKnown("star-wheel"), day.isValentine);
    EXPECT_EQ(Entrances::Find("ChristmaskSignBtn") != nullptr, day.isChristmas);
    EXPECT_EQ(Entrances::Find("ValentineSignBtn") != nullptr, day.isValentine);
  }
}

TEST(DatedEvents, CloseWhenTheirSwitchIsTurnedOff)
{
  const LastingFolder folder;
  double now = DateTime(2024, 11, 20, 15, 0, 0).ToUnixSeconds();
  Player player({.dataFolder = folder.path}, [&] { Clock::SetDeviceTime(now, 0); });
  const auto open = [&](DateTime date, const std::string& entrance) {
    now = date.AddHours(15).ToUnixSeconds();
    player.Restart();
    player.GoBack();  // closes the check-in
    player.Touch(entrance);
    player.Wait(1);
  };
  open({2024, 12, 10}, "ChristmaskSignBtn");
  EXPECT_EQ(DebugOptions::Do("Switch christmas_checkin=B"), "");
  EXPECT_TRUE(player.WaitFor([&] { return !Entrances::Find("ChristmaskSignBtn"); }));
  EXPECT_FALSE(player.App().Tap("ChristmasSignWindow/btnSign"));

  open({2025, 2, 12}, "ValentineSignBtn");
  EXPECT_EQ(DebugOptions::Do("Switch checkin_test=999"), "");
  EXPECT_TRUE(player.WaitFor([] { return !UIManager::Instance()->IsWindowShown("ValentineSignWindow"); }));
  EXPECT_FALSE(Entrances::Find("ValentineSignBtn"));
}
