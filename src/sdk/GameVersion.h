#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "framework/Engine.h"

namespace vessa {

// Result of comparing a second version with a first one. Bigger means that the second version is newer.
enum class VersionCompareResult : std::int32_t { Bigger, Smaller, Equal, Error };

// Functions for version numbers of the game, such as "1.2.10".
namespace GameVersion {

using Numbers = std::array<int, 3>;

void Init();

std::optional<Numbers> ParseVersion(std::string_view version);
VersionCompareResult CompareVersion(std::string_view version, std::string_view targetVersion);
// Compares the running version with targetVersion. Bigger means that targetVersion is newer.
VersionCompareResult CompareVersion(std::string_view targetVersion);

// Set at the start of the game. isUpdatedVersion is true if the last run had an older version, which is then
// in preVersionStr.
inline bool isUpdatedVersion = false;
inline std::string preVersionStr;

}  // namespace GameVersion
}  // namespace vessa
