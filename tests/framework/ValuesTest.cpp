/*
 * Checks the small value types and the conversions between text and numbers, dates, enumerations
 * and colours. Most cases pair a text with its expected result, and the default is chosen so that
 * it differs from the results of valid texts. The edge cases matter most here: overflow, stray
 * characters, rounding and values outside the range.
 */
#include <gtest/gtest.h>

#include "engine/Json.h"
#include "engine/Log.h"
#include "framework/ColorTools.h"
#include "framework/MultipleInt.h"
#include "framework/ParseHelper.h"
#include "framework/StaticTools_parse.h"

using namespace vessa;

namespace vessa {
enum class Season : std::int32_t { Winter = -1, Spring = 1, Summer = 2 };
REFLECT_ENUM(Season, Spring, Summer, Winter)
}  // namespace vessa

TEST(ParseHelper, ReadsNumbersOrGivesTheDefault)
{
  // Blanks around a number are allowed but not within it. 2147483648 is one more than an int can
  // hold, so it gives the default too.
  const std::pair<const char*, int> integers[] = {{"", 5},           {"12a", 5}, {" 12 ", 12},
                                                  {"+7", 7},         {"-7", -7}, {"+-7", 5},
                                                  {"2147483648", 5}, {"1 2", 5}, {" ", 5}};
  for (const auto& [text, expected] : integers)
    EXPECT_EQ(ParseHelper::TryParseInt(text, 5), expected) << text;

  // Commas may group the digits before the point, but not lead the number or follow the point.
  // Words such as "nan" and numbers too large for a double give the default.
  const std::pair<const char*, double> fractions[] = {
      {"1,234.5", 1234.5}, {" -.5e1 ", -5}, {"+2", 2},    {"nan", 9}, {"inf", 9}, {"-", 9},
      {"1e999", 9},        {"1.2.3", 9},    {"1.2,3", 9}, {",5", 9},  {"0x10", 9}};
  for (const auto& [text, expected] : fractions)
    EXPECT_EQ(ParseHelper::TryParseDouble(text, 9), expected) << text;

  EXPECT_EQ(ParseHelper::TryParseUlong("18446744073709551615", 0), 18446744073709551615u);
  EXPECT_TRUE(ParseHelper::TryParseBool(" tRUE", false));
  EXPECT_FALSE(ParseHelper::TryParseBool("False", true));
  EXPECT_TRUE(ParseHelper::TryParseBool("1", true));
}

TEST(ParseHelper, ReadsDatesOrGivesTheDefault)
{
  const DateTime none(2000, 1, 1);
  const auto parse = [&](const char* text) { return ParseHelper::ParseStringToDateTime(text, none); };
  EXPECT_EQ(parse("2024-2-3-extra"), DateTime(2024, 2, 3));
  EXPECT_EQ(parse("2024-2"), none);
  EXPECT_EQ(parse("2024-02-29"), DateTime(2024, 2, 29));
  // Replaces the last error, so the text found below must come from the date that failed.
  Log::Error("");
  EXPECT_EQ(parse("2024-02-30"), none);
  EXPECT_NE(Log::LastError().find("2024-02-30"), std::string::npos);

  const DateTime morning(2024, 3, 7, 9, 5, 0);
  EXPECT_EQ(ParseHelper::ParseDateTimeToString(morning), "2024-3-7");
  EXPECT_EQ(ParseHelper::ParseLongDateTimeToString(morning), "2024-3-7-9-5-0");
  EXPECT_EQ(ParseHelper::ParseStringToLongDateTime("2024-3-7-9-5-0", none), morning);
  EXPECT_EQ(ParseHelper::ParseStringToLongDateTime("2024-3-7-9-5", none), none);
  EXPECT_EQ(ParseHelper::ParseStringToLongDateTime("2024-3-7-24-0-0", none), none);
}

TEST(ParseHelper, JoinsTexts)
{
  EXPECT_EQ(ParseHelper::ParseDicToUrlStr({{"a", "1"}, {"b", ""}}), "a=1&b=");
  // The empty text at the start adds no comma, but the one in the middle does.
  EXPECT_EQ(ParseHelper::ParseListToString({"", "a", "", "b"}, ","), "a,,b");
}

TEST(ZephTools, ReadsEnumerations)
{
  Season season;
  EXPECT_TRUE(ZephTools::TryParseEnum("Summer", season));
  EXPECT_EQ(season, Season::Summer);
  // A number is accepted even if no enumerator has it, so callers that need a real member must
  // also ask IsIntCanParseToEnum.
  EXPECT_TRUE(ZephTools::TryParseEnum("3", season));
  EXPECT_EQ(season, Season(3));
  for (const char* text : {"", "summer", "Summer2", "99999999999"}) {
    EXPECT_FALSE(ZephTools::TryParseEnum(text, season)) << text;
    // A failure sets the value to 0 instead of leaving the old one, and 0 is no member of Season.
    EXPECT_EQ(season, Season(0));
  }
  EXPECT_TRUE(ZephTools::TryParseEnum("summer", season, true));
  EXPECT_FALSE(ZephTools::IsIntCanParseToEnum<Season>(3));

  std::vector<Season> seasons;
  ZephTools::ForeachEnum<Season>([&](Season each) { seasons.push_back(each); });
  EXPECT_EQ(seasons, (std::vector{Season::Spring, Season::Summer, Season::Winter}));
}

TEST(ColorTools, KeepsColoursAsText)
{
  EXPECT_EQ(ColorTools::EncodeColor32({1, 0, 0, 1}), "FF0000FF");
  // 0.5 * 255 = 127.5 becomes 128, which is 80 in hexadecimal, while 2.5 becomes 2: halves go to
  // the even number. 7 and -1 are limited to FF and 00.
  EXPECT_EQ(ColorTools::EncodeColor32({0.5f, 2.5f / 255, 7, -1}), "8002FF00");
  EXPECT_EQ(*ColorTools::ParseColor32("FF0000FF"), (Color{1, 0, 0, 1}));
  // G is no hexadecimal digit but is read as 15 rather than refused.
  EXPECT_EQ(ColorTools::ParseColor32("0G0000ff")->r, 15 / 255.0f);
  EXPECT_FALSE(ColorTools::ParseColor32("FF0000"));
}

TEST(MultipleInt, RemembersTheOrderOfItsMembers)
{
  // Bits 1 and 3 are set, so the members are 1 and 3. Members added later follow in the order of
  // adding, yet equality ignores that order.
  MultipleInt set(0b1010);
  EXPECT_EQ(set.ToString(), "1,3");
  EXPECT_TRUE(set.AddTarget(2));
  EXPECT_FALSE(set.AddTarget(3));
  EXPECT_EQ(set.ToString(), "1,3,2");
  EXPECT_EQ(set, MultipleInt(0b1110));
  set.SetMultipleIntValue(1);
  // The set already has members, so setting the value leaves it unchanged.
  EXPECT_EQ(set.GetMultipleIntValue(), 0b1110u);
  // 64 wraps round to member 0, which adds bit 0: 14 + 1 = 15 in the JSON text below.
  EXPECT_TRUE(set.AddTarget(64));
  EXPECT_TRUE(set.Contains(0));

  EXPECT_EQ(ToJson(set), R"({"MultipleIntValue":15})");
  MultipleInt read(0b11);
  ASSERT_TRUE(FromJson(R"({"MultipleIntValue":12})", read));
  EXPECT_EQ(read.ToString(), "2,3");
}
