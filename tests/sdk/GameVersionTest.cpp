/*
 * Checks that versions are compared by the numbers in their parts, and which pairs count as
 * errors.
 */
#include <gtest/gtest.h>

#include <string>
#include <tuple>

#include "sdk/GameVersion.h"

using namespace vessa;

TEST(GameVersion, ComparesVersionsAsNumbers)
{
  using enum VersionCompareResult;
  // Bigger and Smaller describe the second text, the target: 10 is more than 9. A fourth part of
  // the target is ignored.
  const std::tuple<std::string, std::string, VersionCompareResult> cases[] = {
      {"1.2.9", "1.2.10", Bigger}, {"1.2.10", "1.2.9", Smaller}, {"1.2.3", "1.2.3.9", Equal},
      {"1.2", "1.2.3", Error},     {"1.2.3", "", Error},         {"1.0.0.editor_ver", "1.0.0", Error},
      {"2.x.1", "2.0.1", Equal}};
  for (const auto& [version, target, result] : cases)
    EXPECT_EQ(GameVersion::CompareVersion(version, target), result) << version << " " << target;
}
