#include <gtest/gtest.h>

#include "engine/base/Format.h"

using namespace engine;

TEST(Format, FillsPlaceholders)
{
  const std::string name = "Mi";
  EXPECT_EQ(Format("{0} {1}, {0}!", name, "and", 3), "Mi and, Mi!");
  EXPECT_EQ(Format("{0}:{1:00}:{2:D2}", 1, 2, 30), "1:02:30");
  EXPECT_EQ(Format("{0} {1} {2}", true, 0.5f, std::uint8_t(7)), "True 0.5 7");
  EXPECT_EQ(Format("{0:yyyy-MM-dd}", DateTime(2026, 2, 3)), "2026-02-03");
}

TEST(Format, NumbersFollowTheirPattern)
{
  const std::tuple<const char*, double, const char*> cases[] = {
      {"{0:0.##}", 1.5, "1.5"},        {"{0:0.##}", 1, "1"},          {"{0:0.##}", 1.234, "1.23"},
      {"{0:0.##}", 0.999, "1"},        {"{0:0.##}", -0.001, "0"},     {"{0:0.##}", -0.5, "-0.5"},
      {"{0:00.00}", 3.14159, "03.14"}, {"{0:#.##}", 0.25, ".25"},     {"{0:0.0#}", 2, "2.0"},
      {"{0:000}", 7.4, "007"},         {"{0:P2}", 0.12345, "12.35%"}, {"{0}", 1e15, "1000000000000000"}};
  for (const auto& [pattern, number, text] : cases)
    EXPECT_EQ(Format(pattern, number), text) << pattern << " " << number;
  EXPECT_EQ(Format("{0:D5} {1:D2} {2:D1}", 42, -3, 123), "00042 -03 123");
}

TEST(Format, ChoosesSingularOrPlural)
{
  const std::string text = "{0} {0|day is|days are} left{0||, no hurry}";
  EXPECT_EQ(Format(text, 1), "1 day is left");
  EXPECT_EQ(Format(text, "1"), "1 day is left");
  for (const char* const count : {"0", "2", "11", "1.5"})
    EXPECT_EQ(Format(text, count), std::string(count) + " days are left, no hurry");
  EXPECT_EQ(Format("{0|The last day|The last # days}", 1), "The last day");
  EXPECT_EQ(Format("{0|The last day|The last # days}", 12), "The last 12 days");
}

TEST(Format, LeavesInvalidPlaceholdersUnchanged)
{
  for (const char* text : {"{1}", "{", "}", "{}", "{x}", "{0", "{-1}", "{0:Q}", "{0|day}", "{1|day|days}",
                           "{0:D}", "{0:D999}", "{ 0}", "{a{b}}"})
    EXPECT_EQ(Format(text, 5), text);
  EXPECT_EQ(Format("{{0}} {1} {0}", 5), "{5} {1} 5");
}
