#include <gtest/gtest.h>

#include "data/PathDefine.h"
#include "engine/kit/LastingFolder.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using Days = RewardDays;

static DailyRewardStatus GetStatus()
{
  return DataHelper::GetCurrentDailyPicRewardStatus();
}

TEST(DailyReward, IsReadFromTheServersSettings)
{
  const std::tuple<const char*, PropType, int> configs[] = {{"hint,3", PropType::Hint, 3},
                                                            {"hint,2,9", PropType::Hint, 2},
                                                            {"videotoken,4", PropType::VideoToken, 4},
                                                            {"hint,0", PropType::VideoToken, 1},
                                                            {"hint", PropType::VideoToken, 1},
                                                            {"other,2", PropType::VideoToken, 1},
                                                            {"hint,x", PropType::VideoToken, 1},
                                                            {"", PropType::VideoToken, 1}};
  Application app;
  Days::Start(0);
  for (const auto& [config, type, count] : configs) {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{"daily_reward", config}}});
    GameResponse::Common::onRefreshNetGlobalConfig.Raise({});
    const AddPropInfo prop = DataHelper::GetDailyRewardPropInfo();
    EXPECT_EQ(prop.type, type) << config;
    EXPECT_EQ(prop.count, count) << config;
  }
}

TEST(DailyReward, IsPaidOnceADayAlsoAfterARestart)
{
  const LastingFolder folder;
  const auto countTokens = [] { return DataHelper::GetPropCount(PropType::VideoToken); };
  int tokens = 0;
  {
    Application app({.dataFolder = folder.path});
    Days::Start(3);
    MakeKnown({Days::GetPicture(2), Days::GetPicture(3)});
    tokens = countTokens();
    Days::Finish(Days::GetPicture(2));
    EXPECT_EQ(GetStatus(), DailyRewardStatus::UnFinish) << "that was yesterday's";
    Days::Finish(Days::GetPicture(3));
    EXPECT_EQ(GetStatus(), DailyRewardStatus::NoGet);
    EXPECT_EQ(DataHelper::GetCurrentDailyPicRewardStatusData()->picName, Days::GetPicture(3));
  }
  {
    Application app({.dataFolder = folder.path});
    Days::Start(3);
    EXPECT_EQ(GetStatus(), DailyRewardStatus::NoGet) << "it still waits";
    EXPECT_TRUE(DataHelper::GatherDailyPicReward());
    EXPECT_FALSE(DataHelper::GatherDailyPicReward());
    EXPECT_EQ(countTokens(), tokens + 1);
  }
  for (const int day : {3, 2}) {  // a clock that was set back must not give a second reward
    Application app({.dataFolder = folder.path});
    Days::Start(day);
    EXPECT_EQ(GetStatus(), DailyRewardStatus::Get) << day;
    EXPECT_FALSE(DataHelper::GatherDailyPicReward());
  }
  Application app({.dataFolder = folder.path});
  Days::Start(4);
  EXPECT_EQ(GetStatus(), DailyRewardStatus::UnFinish);
  EXPECT_EQ(countTokens(), tokens + 1);
}

TEST(DailyReward, IsStillPaidAfterTheClockWasMonthsAhead)
{
  const LastingFolder folder;
  for (const int day : {300, 3, 4}) {
    SCOPED_TRACE(day);
    for (const bool isFirstStart : {true, false}) {
      Application app({.dataFolder = folder.path});
      Days::Start(day);
      MakeKnown({Days::GetPicture(day)});
      Days::Finish(Days::GetPicture(day));
      EXPECT_EQ(DataHelper::GatherDailyPicReward(), isFirstStart);
    }
  }
}

// The player has gone on from the finish screen to another picture, begun before or after midnight.
TEST(DailyReward, WaitsUntilAnotherPictureIsFinishedAfterMidnight)
{
  for (const int minutes : {-5, 5}) {
    SCOPED_TRACE(minutes);
    Application app;
    Days::Start(5);
    const std::string today = Days::GetPicture(5), other = Days::GetPicture(2);
    MakeKnown({today, other});
    Days::SetTime(Days::GetDate(5).AddMinutes(23 * 60 + 50));
    Days::Begin(today);
    Days::Finish(today);
    Days::SetTime(Days::GetDate(6).AddMinutes(minutes));
    Days::Begin(other);
    Days::SetTime(Days::GetDate(6).AddMinutes(30));
    Days::Finish(other);
    EXPECT_TRUE(DataHelper::GatherDailyPicRewardWithPaintOverDay());
    EXPECT_FALSE(DataHelper::GatherDailyPicRewardWithPaintOverDay());
  }
}

TEST(DailyReward, IsPaidForPaintingPastMidnightWithoutLeavingThePicture)
{
  for (const char* const course : {"finished", "left", "other picture", "tomorrow's too"}) {
    SCOPED_TRACE(course);
    Application app;
    Days::Start(5);
    const std::string today = Days::GetPicture(5), tomorrow = Days::GetPicture(6);
    MakeKnown({today, tomorrow});
    Days::SetTime(Days::GetDate(5).AddMinutes(23 * 60 + 58));
    Days::Begin(today);
    Days::SetTime(Days::GetDate(6).AddMinutes(3));
    if (course == std::string("left") || course == std::string("other picture"))
      Days::Begin(course == std::string("left") ? today : tomorrow);
    Days::Finish(today);
    const auto* const yesterday = DataHelper::GetDailyRewardOverDayData();
    const bool isDue = course == std::string("finished") || course == std::string("tomorrow's too");
    EXPECT_EQ(yesterday && yesterday->rewardStatus == DailyRewardStatus::NoGet, isDue);
    EXPECT_EQ(GetStatus(), DailyRewardStatus::UnFinish);
    EXPECT_EQ(DataHelper::GatherDailyPicRewardWithPaintOverDay(), isDue);
    EXPECT_FALSE(DataHelper::GatherDailyPicRewardWithPaintOverDay());
    Days::Begin(tomorrow);
    Days::Finish(tomorrow);
    EXPECT_TRUE(DataHelper::GatherDailyPicReward()) << "the new day has its own";
  }
}

// The player finishes the pictures of two days. Each time, the game is closed before he gets the reward.
TEST(DailyReward, IsKeptWhileTheGameIsClosedOvernight)
{
  for (const bool isSecondCollected : {false, true}) {
    SCOPED_TRACE(isSecondCollected);
    const LastingFolder folder;
    for (const int day : {5, 4, 6, 7, 8}) {  // on the second start, the clock is set back
      SCOPED_TRACE(day);
      Application app({.dataFolder = folder.path});
      Days::Start(day);
      MakeKnown({Days::GetPicture(day)});
      if (day == 5 || day == 6)
        Days::Finish(Days::GetPicture(day));
      if (day == 6 && isSecondCollected) {
        EXPECT_TRUE(DataHelper::GatherDailyPicReward());
      }
      const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
      while (day != 6 && DataHelper::GatherDailyPicRewardWithPaintOverDay())
        continue;
      EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken) - tokens, day != 7            ? 0
                                                                         : isSecondCollected ? 1
                                                                                             : 2);
    }
  }
}

// A reward has waited for weeks. The player collects the one of the present day first.
TEST(DailyReward, IsPaidOnceAfterALongAbsence)
{
  const LastingFolder folder;
  for (const int day : {5, 50, 50}) {
    Application app({.dataFolder = folder.path});
    Days::Start(day);
    MakeKnown({Days::GetPicture(day)});
    const bool isPaid = DataHelper::IsPictureHasFinished(Days::GetPicture(day));
    Days::Finish(Days::GetPicture(day));
    if (day == 50) {
      EXPECT_EQ(DataHelper::GatherDailyPicReward(), !isPaid);
      EXPECT_EQ(DataHelper::GatherDailyPicRewardWithPaintOverDay(), !isPaid);
    }
  }
}

TEST(DailyReward, IsPaidOnceIfTheFileOfWaitingRewardsIsDamaged)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    Days::Start(5);
    MakeKnown({Days::GetPicture(5)});
    Days::Finish(Days::GetPicture(5));
    EXPECT_TRUE(DataHelper::GatherDailyPicReward());
    Files::WaitForAll();
    Files::Save(PathDefine::GetPlayerSavePath("dailyRewardWaiting"), std::string("damaged"));
  }
  Application app({.dataFolder = folder.path});
  Days::Start(6);
  EXPECT_FALSE(DataHelper::GatherDailyPicRewardWithPaintOverDay());
}

// The player earns the reward but doesn't collect it. The next day, he paints past midnight.
TEST(DailyReward, IsKeptPastMidnightWhileOtherPicturesArePainted)
{
  for (const int second : {2, 6}) {  // a picture of an earlier day, or that of the next day
    SCOPED_TRACE(second);
    Application app;
    Days::Start(5);
    MakeKnown({Days::GetPicture(5), Days::GetPicture(second)});
    Days::Finish(Days::GetPicture(5));
    Days::SetTime(Days::GetDate(6).AddMinutes(3));
    Days::Begin(Days::GetPicture(second));
    Days::SetTime(Days::GetDate(7).AddMinutes(3));
    Days::Finish(Days::GetPicture(second));
    EXPECT_TRUE(DataHelper::GatherDailyPicRewardWithPaintOverDay());
    EXPECT_EQ(DataHelper::GatherDailyPicRewardWithPaintOverDay(), second == 6);
    EXPECT_FALSE(DataHelper::GatherDailyPicRewardWithPaintOverDay());
  }
}
