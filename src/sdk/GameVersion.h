#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "framework/Engine.h"

namespace vessa {

// What the second version is, seen from the first.
enum class VersionCompareResult : std::int32_t { Bigger, Smaller, Equal, Error };

// Versions of the game, as "1.2.10".
namespace GameVersion {

using Numbers = std::array<int, 3>;

void Init();

std::optional<Numbers> ParseVersion(std::string_view version);
VersionCompareResult CompareVersion(std::string_view version, std::string_view targetVersion);
VersionCompareResult CompareVersion(std::string_view targetVersion);  // with the running one

// What the start has found: whether another version ran before, and which.
inline bool isUpdatedVersion = false;
inline std::string preVersionStr;

}  // namespace GameVersion
}  // namespace vessa
