#include "activities/easter/EasterActivityDataProxy.h"
#include "app/Entrances.h"
#include "data/DataHelper.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "rewards/signin/ChristmasSignDataproxy.h"
#include "rewards/signin/ValentineSignDataProxy.h"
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
                      {{2027, 12, 10}, true, false},  {{2024, 12, 25}, true, false},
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

// Rewards can be taken again in the next year, but not again after the clock was set back. Decorated eggs
// stay.
TEST(DatedEvents, BeginAnewEachYear)
{
  using Boxes = ChristmasSignDataproxy;
  using Letters = ValentineSignDataProxy;
  const LastingFolder folder;
  double now = DateTime(2026, 1, 20, 15, 0, 0).ToUnixSeconds();
  Player player({.dataFolder = folder.path}, [&] { Clock::SetDeviceTime(now, 0); });
  const auto goTo = [&](DateTime date) {
    now = date.AddHours(15).ToUnixSeconds();
    player.Restart();
    player.Wait(1);
  };
  const struct {
    int year;
    DateTime easterWeek;
    bool isNew;
  } visits[] = {{2026, {2026, 4, 1}, true}, {2027, {2027, 3, 24}, true}, {2026, {2026, 4, 1}, false}};
  bool isFirst = true;
  for (const auto& [year, easterWeek, isNew] : visits) {
    SCOPED_TRACE(std::to_string(year) + (isNew ? "" : " again"));
    goTo({year, 2, 12});
    EXPECT_EQ(Letters::Get()->GatherReward(Letters::RewardItemType::sign, 3).has_value(), isNew);
    EXPECT_EQ(Letters::Get()->GetProgress(), 1);

    goTo(easterWeek);
    EasterActivityData* const easter = NetDataHelper::GeEasterActivityData();
    ASSERT_TRUE(easter && easter->IsOpne);
    EXPECT_EQ(easter->endDt.Year(), year);
    EXPECT_EQ(easter->gameRecord.GetRecord(0) == nullptr, std::exchange(isFirst, false));
    easter->gameRecord.UseNewRecord(0);
    EXPECT_EQ(NetDataHelper::SetAllLevelStatusToCanUnlock(), isNew);
    EXPECT_EQ(NetDataHelper::SetEasterAcitityLevelStatus(2, EasterActivityLevelStatus::unlocked), isNew);

    goTo({year, 12, 5});
    EXPECT_EQ(Boxes::Get()->Sign(5).has_value(), isNew);
    EXPECT_EQ(Boxes::Get()->CountInState(Boxes::ChristmasSignRewardState::Signed), 1);
  }
}

// A gift that the player earned with last year's data would be lost when the server confirms the time.
TEST(DatedEvents, EasterBeginsAnewOnlyWhenTheTimeIsConfirmed)
{
  const LastingFolder folder;
  double now = DateTime(2026, 4, 2, 15, 0, 0).ToUnixSeconds();
  bool isOffline = false;
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(now, 0);
    HttpClient::SetOffline(isOffline);
  });
  ASSERT_TRUE(player.WaitFor(&NetDataHelper::GetValidEasterActivityData));
  now = DateTime(2027, 3, 24, 15, 0, 0).ToUnixSeconds();
  isOffline = true;
  player.Restart();
  player.Wait(1);
  EXPECT_FALSE(NetDataHelper::GetValidEasterActivityData());
  HttpClient::SetOffline(false);
  EXPECT_TRUE(player.WaitFor(&NetDataHelper::GetValidEasterActivityData, 100));
}
