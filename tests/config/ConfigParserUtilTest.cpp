/*
 * Checks how texts of comma-separated numbers become colours, including texts with missing,
 * invalid or surplus parts.
 */
#include <gtest/gtest.h>

#include "data/ConfigParserUtil.h"

using namespace vessa;

TEST(ConfigParserUtil, ReadsColours)
{
  // An invalid part counts as 255 and an empty one as 0, alpha is 1 if it's absent, and a fifth
  // part is ignored. A single number gives the default colour.
  const std::pair<const char*, Color> cases[] = {{"255,0,0", {1, 0, 0, 1}},
                                                 {"255,x,0,128", {1, 1, 0, 128 / 255.0f}},
                                                 {"255,,0,0,0", {1, 0, 0, 0}},
                                                 {"7", {}},
                                                 {"", {}}};
  for (const auto& [text, colour] : cases)
    EXPECT_EQ(ConfigParserUtil::StringToIntRGBAColor(text), colour) << text;
}
