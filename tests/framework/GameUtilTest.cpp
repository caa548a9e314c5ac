/*
 * Checks small helpers for durations, dates, hashes, e-mail addresses, random picks and level
 * numbers, mostly with literal values at the edges of their ranges. The two tests that use
 * timestamps or the network create an Application first; the others call the functions directly.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/net/HttpClient.h"
#include "framework/tools/GameUtil.h"

using namespace vessa;
using namespace GameUtil;

TEST(GameUtil, FormatsDurations)
{
  EXPECT_EQ(TimeSecondsToString(59), "00:59");
  EXPECT_EQ(TimeSecondsToString(3600), "01:00:00");
  EXPECT_EQ(TimeSecondsToString(-5, true), "00:00:00");
  // Whole days are dropped: 25 hours and 61 seconds leave 1 hour, 1 minute and 1 second.
  EXPECT_EQ(GetTimeShowStr(25 * 3600 + 61), "01:01:01");
}

TEST(GameUtil, ReadsTimestamps)
{
  Application app;
  DateTime date;
  EXPECT_TRUE(
      TryGetDateTimeFromTimestamp(std::to_string(GetTimestampFromDateTime({2024, 3, 7, 9, 5, 0})), date));
  EXPECT_EQ(date, DateTime(2024, 3, 7, 9, 5, 0));
  // A failed read overwrites the date with 1970-1-1, so the old value is lost.
  EXPECT_FALSE(TryGetDateTimeFromTimestamp("soon", date));
  EXPECT_EQ(date, DateTime(1970, 1, 1));
}

TEST(GameUtil, ComparesDays)
{
  const DateTime evening(2024, 2, 29, 23, 59), morning(2024, 3, 1, 0, 1);
  EXPECT_FALSE(IsSameDay(evening, morning));
  // The two times are two minutes apart, but calendar days count, so the interval is 1.
  EXPECT_EQ(CalculateDayInterval(morning, evening), 1);
  // The result is positive when the second day is later, the reverse of the usual comparison.
  EXPECT_EQ(CompareDay(evening, morning), 1);
  EXPECT_EQ(CompareDay(morning, evening), -1);
  EXPECT_EQ(CompareDay(morning, morning.AddHours(1)), 0);
}

TEST(GameUtil, HashesTextsAndChecksEmailAddresses)
{
  EXPECT_EQ(HashString(""), 2166136261u);
  EXPECT_EQ(HashString("a"), 0xE40C292Cu);
  // Repeats the 32-bit FNV-1a steps on UTF-16 units instead of UTF-8 bytes. The second character
  // lies outside the 16-bit range and therefore enters as two surrogates.
  const auto hash = [](std::initializer_list<std::uint32_t> units) {
    std::uint32_t result = 2166136261;
    for (const std::uint32_t unit : units)
      result = (result ^ unit) * 16777619;
    return result;
  };
  EXPECT_EQ(HashString("猫🐈"), hash({0x732B, 0xD83D, 0xDC08}));
  EXPECT_EQ(ComputeMD5FromBytes("abc", false), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_TRUE(VerifyMD5("kAFQmDzST7DWlj99KOF/cg==", "abc", true));
  EXPECT_FALSE(VerifyMD5("", "", true));
  for (const char* const address :
       {"a@b.de", " a.b_c@mail.vessa.test ", "anna@my-mail.de", "a+b@c.de", "a@b.online"})
    EXPECT_TRUE(IsEmail(address)) << address;
  // The text of a million letters makes sure that the check copes with very long input.
  for (const std::string& address :
       {std::string("a@b"), std::string("a b@c.de"), std::string(), std::string(1 << 20, 'a')})
    EXPECT_FALSE(IsEmail(address));
  EXPECT_TRUE(IsNumber("007"));
  EXPECT_FALSE(IsNumber("-7"));
}

TEST(GameUtil, RandomFromListRemovesPickedEntries)
{
  std::vector<int> list{1, 2};
  EXPECT_EQ(RandomFromList(list, 3, true), std::nullopt);
  // Works on a copy, because picked entries are removed when the last argument is false.
  EXPECT_EQ(RandomFromList(std::vector(list), 2, false)->size(), 2u);
  EXPECT_EQ(list.size(), 2u);
  const auto picks = RandomFromList(list, 2, false);
  // 1 + 2 = 3 proves that no entry was picked twice.
  EXPECT_EQ((*picks)[0] + (*picks)[1], 3);
  EXPECT_TRUE(list.empty());
}

TEST(GameUtil, SplitsLevelIdsIntoStageAndNumber)
{
  // A stage has eight levels, counted from 10001: 10008 is the eighth of stage 1 and 10009 opens
  // stage 2.
  const std::tuple<int, int, int> cases[] = {{10001, 1, 1}, {10008, 1, 8}, {10009, 2, 1}};
  for (const auto& [id, stage, subIndex] : cases) {
    EXPECT_EQ(GetLevelNumberInfo(id).stage, stage);
    EXPECT_EQ(GetLevelNumberInfo(id).subIndex, subIndex);
  }
  EXPECT_EQ(BytesCountToKB(1250, 1), 1.2);
}

TEST(GameUtil, ReportsNoNetworkWhenOffline)
{
  Application app;
  HttpClient::SetOffline(true);
  EXPECT_FALSE(IsNetworkAvailable() || IsWifi());
}
