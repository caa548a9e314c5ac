/*
 * Checks the helpers that turn text into values and back: numbers, dates, enums, colours, number
 * sets, JSON, file sizes, hashes and timestamps. Most tests compare results with literals, and the
 * number and date parsers get a default that differs from what a good text would yield, so that a
 * fallback is visible. Where a failure must also reach the log, the last error is overwritten
 * first. The timestamp test depends on process-wide state, the device clock and the TZ variable,
 * and sets both before it converts.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ColorTools.h"
#include "framework/tools/MultipleInt.h"
#include "framework/tools/MyVector2Int.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/StaticTools_parse.h"
#include "framework/tools/YTools.h"

using namespace vessa;

namespace vessa {
// No enumerator has the value 0, so Season(0) after a failed parse can't be mistaken for a real
// season. ForeachEnum is expected to follow the order of REFLECT_ENUM, which puts Winter last
// although it is declared first.
enum class Season : std::int32_t { Winter = -1, Spring = 1, Summer = 2 };
REFLECT_ENUM(Season, Spring, Summer, Winter)
}  // namespace vessa

TEST(ParseHelper, ReadsNumbersOrGivesTheDefault)
{
  // 2147483648 is one more than the largest 32-bit int, so it must give the default instead of
  // wrapping to a negative number. Outer blanks are accepted, inner ones are not.
  const std::pair<const char*, int> integers[] = {{"", 5},           {"12a", 5}, {" 12 ", 12},
                                                  {"+7", 7},         {"-7", -7}, {"+-7", 5},
                                                  {"2147483648", 5}, {"1 2", 5}, {" ", 5}};
  for (const auto& [text, expected] : integers)
    EXPECT_EQ(ParseHelper::TryParseInt(text, 5), expected) << text;

  // Commas may group digits before the decimal point, as in "1,234.5", but neither lead the number
  // nor follow the point. Texts for infinity and NaN give the default, and so does 1e999, which is
  // too large for a double.
  const std::pair<const char*, double> fractions[] = {
      {"1,234.5", 1234.5}, {" -.5e1 ", -5}, {"+2", 2},    {"nan", 9}, {"inf", 9}, {"-", 9},
      {"1e999", 9},        {"1.2.3", 9},    {"1.2,3", 9}, {",5", 9},  {"0x10", 9}};
  for (const auto& [text, expected] : fractions)
    EXPECT_EQ(ParseHelper::TryParseDouble(text, 9), expected) << text;

  EXPECT_EQ(ParseHelper::TryParseUlong("18446744073709551615", 0), 18446744073709551615u);
  // This default and the next one are the opposite of the expected result, so returning the
  // default would fail.
  EXPECT_TRUE(ParseHelper::TryParseBool(" tRUE", false));
  EXPECT_FALSE(ParseHelper::TryParseBool("False", true));
  EXPECT_TRUE(ParseHelper::TryParseBool("1", true));
}

TEST(ParseHelper, ReadsDatesOrGivesTheDefault)
{
  const DateTime none(2000, 1, 1);
  const auto parse = [&](const char* text) { return ParseHelper::ParseStringToDateTime(text, none); };
  // The short form ignores whatever follows the third field, but a missing field gives the
  // default.
  EXPECT_EQ(parse("2024-2-3-extra"), DateTime(2024, 2, 3));
  EXPECT_EQ(parse("2024-2"), none);
  EXPECT_EQ(parse("2024-02-29"), DateTime(2024, 2, 29));
  // Overwrites the last error, so that the date found in the log below must come from the failed
  // parse.
  Log::Error("");
  EXPECT_EQ(parse("2024-02-30"), none);
  EXPECT_NE(Log::LastError().find("2024-02-30"), std::string::npos);

  const DateTime morning(2024, 3, 7, 9, 5, 0);
  // Months, days and times are written without leading zeros.
  EXPECT_EQ(ParseHelper::ParseDateTimeToString(morning), "2024-3-7");
  EXPECT_EQ(ParseHelper::ParseLongDateTimeToString(morning), "2024-3-7-9-5-0");
  EXPECT_EQ(ParseHelper::ParseStringToLongDateTime("2024-3-7-9-5-0", none), morning);
  // The long form needs six fields, and hour 24 is out of range; both cases give the default.
  EXPECT_EQ(ParseHelper::ParseStringToLongDateTime("2024-3-7-9-5", none), none);
  EXPECT_EQ(ParseHelper::ParseStringToLongDateTime("2024-3-7-24-0-0", none), none);
}

TEST(ParseHelper, JoinsAndSplitsTexts)
{
  EXPECT_EQ(ParseHelper::ParseDicToUrlStr({{"a", "1"}, {"b", ""}}), "a=1&b=");
  // An empty entry at the start leaves no separator behind, whereas one between other entries
  // keeps its own.
  EXPECT_EQ(ParseHelper::ParseListToString({"", "a", "", "b"}, ","), "a,,b");
  EXPECT_EQ(ParseHelper::Split(",a,b", ','), (std::vector<std::string_view>{"", "a", "b"}));
  EXPECT_EQ(ParseHelper::Split("", ',').size(), 1u);
  EXPECT_EQ(ParseHelper::Replace("a\\nb\\n", "\\n", "\n"), "a\nb\n");
  // Entries that aren't numbers are left out, not read as 0.
  EXPECT_EQ(ParseHelper::ParseNumbers("1, x,,3", ','), (std::vector<std::int32_t>{1, 3}));
}

TEST(ZephTools, ParsesEnumValues)
{
  Season season;
  EXPECT_TRUE(ZephTools::TryParseEnum("Summer", season));
  EXPECT_EQ(season, Season::Summer);
  // A number is accepted even if no enumerator has it, unlike in IsIntCanParseToEnum below.
  EXPECT_TRUE(ZephTools::TryParseEnum("3", season));
  EXPECT_EQ(season, Season(3));
  // The variable still holds Season(3) here, so the first round proves that a failure resets it to
  // 0.
  for (const char* text : {"", "summer", "Summer2", "99999999999"}) {
    EXPECT_FALSE(ZephTools::TryParseEnum(text, season)) << text;
    EXPECT_EQ(season, Season(0));
  }
  EXPECT_TRUE(ZephTools::TryParseEnum("summer", season, true));
  EXPECT_FALSE(ZephTools::IsIntCanParseToEnum<Season>(3));

  std::vector<Season> seasons;
  ZephTools::ForeachEnum<Season>([&](Season each) { seasons.push_back(each); });
  EXPECT_EQ(seasons, (std::vector{Season::Spring, Season::Summer, Season::Winter}));
}

TEST(ColorTools, WritesAndReadsColoursAsText)
{
  EXPECT_EQ(ColorTools::EncodeColor32({1, 0, 0, 1}), "FF0000FF");
  // Channels are clamped to 0..1 and then rounded, with halves going to the even number: 127.5
  // becomes 128 (80) and 2.5 becomes 2 (02).
  EXPECT_EQ(ColorTools::EncodeColor32({0.5f, 2.5f / 255, 7, -1}), "8002FF00");
  EXPECT_EQ(*ColorTools::ParseColor32("FF0000FF"), (Color{1, 0, 0, 1}));
  // The invalid digit G counts as 15, so "0G" reads as 0 * 16 + 15 = 15.
  EXPECT_EQ(ColorTools::ParseColor32("0G0000ff")->r, 15 / 255.0f);
  EXPECT_FALSE(ColorTools::ParseColor32("FF0000"));
}

TEST(MultipleInt, KeepsInsertionOrderOnlyInMemory)
{
  // Bits 1 and 3 are set, and a set made from a mask lists its numbers in ascending order. Numbers
  // added later go to the end, but equality ignores the order.
  MultipleInt set(0b1010);
  EXPECT_EQ(set.ToString(), "1,3");
  EXPECT_TRUE(set.AddTarget(2));
  EXPECT_FALSE(set.AddTarget(3));
  EXPECT_EQ(set.ToString(), "1,3,2");
  EXPECT_EQ(set, MultipleInt(0b1110));
  set.SetMultipleIntValue(1);
  EXPECT_EQ(set.GetMultipleIntValue(), 0b1110u);
  // 64 wraps round to bit 0, which turns the mask 0b1110 into 0b1111, the 15 in the JSON below.
  EXPECT_TRUE(set.AddTarget(64));
  EXPECT_TRUE(set.Contains(0));

  EXPECT_EQ(ToJson(set), R"({"MultipleIntValue":15})");
  MultipleInt read(0b11);
  // Reading replaces the old numbers 0 and 1 instead of adding to them: 12 is 0b1100, hence 2 and
  // 3.
  ASSERT_TRUE(FromJson(R"({"MultipleIntValue":12})", read));
  EXPECT_EQ(read.ToString(), "2,3");
}

namespace {
struct Painting {
  std::string name;
  std::int64_t time = 0;
  std::uint64_t size = 0;
  double share = 0;
  std::vector<float> steps;
  DateTime date;
  bool operator==(const Painting&) const = default;
};
REFLECT(Painting, name, time, size, share, steps, date)
}  // namespace

TEST(JsonHelper, ReadsWhatItWrites)
{
  // Neither a float nor a double can hold the largest value exactly, so a detour through floating
  // point would show.
  constexpr auto smallest = std::numeric_limits<std::int64_t>::min();
  constexpr auto largest = std::numeric_limits<std::uint64_t>::max();
  // Pairs what is written with what must come back. The last case loses data: an invalid byte
  // becomes U+FFFD, the cut-off sequence e2 82 becomes two of them, and infinity and NaN come back
  // as 0. Its literal is split after \xff because the following b would otherwise count as another
  // hex digit.
  const struct {
    Painting written, read;
  } cases[] = {
      {{}, {}},
      {{"\"\\\n\x01Übung", smallest, largest, -1e-300, {0.1f}},
       {"\"\\\n\x01Übung", smallest, largest, -1e-300, {0.1f}}},
      {{"a\xff"
        "b\xe2\x82",
        0,
        0,
        INFINITY,
        {NAN}},
       {"a\uFFFDb\uFFFD\uFFFD", 0, 0, 0, {0}}},
  };
  for (const auto& [written, read] : cases) {
    for (const auto lib : {JsonHelper::JsonLib::DefaultLib, JsonHelper::JsonLib::AltLib}) {
      const std::string text = JsonHelper::ToJson(written, lib);
      EXPECT_EQ(*JsonHelper::ToObject<Painting>(text), read) << text;
    }
  }
  EXPECT_EQ(JsonHelper::ToJson(std::vector<MyVector2Int>{{1, 2}}, JsonHelper::JsonLib::AltLib),
            "[\n  {\n    \"x\": 1,\n    \"y\": 2\n  }\n]");
}

TEST(JsonHelper, ReportsWhyParsingFailed)
{
  const auto read = [](const char* bytes) { return JsonHelper::ToObjectWithUTF8Bytes<Painting>(bytes); };
  // The three bytes in front are a UTF-8 byte order mark, which the reader must skip.
  EXPECT_EQ(read("\xef\xbb\xbf{\"name\":\"x\"}")->name, "x");
  EXPECT_FALSE(read(""));
  EXPECT_EQ(read("").error, "");
  EXPECT_TRUE(read("{a}").error.starts_with("step1: "));
  EXPECT_NE(read("{\"name\":").error.find("\nstep2: "), std::string::npos);

  EXPECT_FALSE(ParseHelper::ToObject<Painting>("{\"name\" 1}"));
  EXPECT_TRUE(Log::LastError().starts_with("Str {\"name\" 1} Serialize <Painting> ToObject Error: "));
  EXPECT_EQ(ParseHelper::TryParseStringToJsonData(" {\"a\":1} ")->operator[]("a").GetInteger(), 1);
  // A bare number is refused too, although JSON allows it at the top level.
  for (const char* text : {"word", "{\"a\"", "{\"a\":}", "", "1"})
    EXPECT_FALSE(YTools::IsValidJsonString(text)) << text;
}

TEST(YTools, FormatsFileSizesAndHashes)
{
  // Trailing zeros are dropped and further decimals are cut, not rounded: 1048575 / 1024 =
  // 1023.99902 gives 1023.999. The smallest 64-bit number has no positive counterpart, so it can't
  // simply be negated before formatting.
  const std::pair<std::int64_t, const char*> sizes[] = {{0, "0 B"},
                                                        {1023, "1023 B"},
                                                        {1024, "1 KB"},
                                                        {1536, "1.5 KB"},
                                                        {1048575, "1023.999 KB"},
                                                        {3ll << 30, "3 GB"},
                                                        {-1536, "-1.5 KB"},
                                                        {std::numeric_limits<std::int64_t>::min(), "-8 EB"}};
  for (const auto& [size, text] : sizes)
    EXPECT_EQ(YTools::GetBytesReadable(size), text);
  EXPECT_EQ(YTools::MD5Counter("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(YTools::MD5Counter(""), "");
  EXPECT_EQ(YTools::GetUTCDate("86400"), DateTime(1970, 1, 2));
  EXPECT_FALSE(YTools::GetUTCDate("soon"));
}

TEST(Timestamps, RespectTimeZoneAndDaylightSavingTime)
{
  Application app;
  // Puts the device two hours ahead of UTC, so 9:05 local time is 7:05 UTC, which is the stamp
  // expected below.
  Clock::SetDeviceTime(0, 7200);
  const DateTime morning(2024, 3, 7, 9, 5, 0);
  const std::int64_t stamp = StaticTool::DateTimeToTimeStamp(morning);
  EXPECT_EQ(stamp, 1709795100);
  EXPECT_EQ(StaticTools_parse::TimeTickToDt_Local(stamp), morning);
  EXPECT_EQ(ParseHelper::DateTime2Timestamp(morning), stamp * 1000);
  EXPECT_EQ(StaticTool::TimeStrConvertToLocalTimestamp("2024,3,7,9,5,0"), stamp);
  // A missing field, a field that isn't a number and a day that doesn't exist must each return 0
  // and log an error.
  for (const char* text : {"2024,3,7,9,5", "2024,3,x,9,5,0", "2023,2,29,0,0,0"}) {
    Log::Error("");
    EXPECT_EQ(StaticTool::TimeStrConvertToLocalTimestamp(text), 0);
    EXPECT_NE(Log::LastError(), "");
  }

  // The next midnight is counted from the time given here, not from the device time set above.
  TimeManager::Instance()->UpdateTime(stamp);
  EXPECT_EQ(StaticTools_parse::GetNextDayMidnightUnixTimestamp(),
            StaticTool::DateTimeToTimeStamp(DateTime(2024, 3, 8)));

  // What matters is the season of the converted date, not the current one. In Chile, the Azores and Cuba,
  // summer time begins at midnight, so that this day begins at 1:00.
  constexpr char berlin[] = "CET-1CEST,M3.5.0,M10.5.0/3", chile[] = "<-04>4<-03>,M9.1.6/24,M4.1.6/24",
                 azores[] = "<-01>1<+00>,M3.5.0/0,M10.5.0/1", cuba[] = "CST5CDT,M3.2.0/0,M11.1.0/1";
  const char* const before = std::getenv("TZ");
  // POSIX zone texts count westwards, so CET-1 is one hour ahead of UTC. For the last three zones,
  // Date() drops the hour and asks for a midnight that the clock skips. In Chile, 0:00 at UTC-4 is
  // 4:00 UTC, which reads as 1:00 at UTC-3 on the way back.
  for (const auto& [zone, start, seconds] : {std::tuple(berlin, DateTime(2024, 1, 1), 1704063600),
                                             {berlin, DateTime(2024, 7, 1), 1719784800},
                                             {chile, DateTime(2026, 9, 6, 1), 1788667200},
                                             {azores, DateTime(2026, 3, 29, 1), 1774746000},
                                             {cuba, DateTime(2026, 3, 8, 1), 1772946000}}) {
    setenv("TZ", zone, 1);
    // The C library takes over the new TZ here, so the clock has to be read again afterwards, not
    // before.
    tzset();
    Clock::ReadDevice();
    EXPECT_EQ(StaticTool::DateTimeToTimeStamp(start.Date()), seconds) << zone;
    EXPECT_EQ(StaticTools_parse::TimeTickToDt_Local(seconds), start) << zone;
  }
  if (before)
    setenv("TZ", before, 1);
  else
    unsetenv("TZ");
  tzset();
}
