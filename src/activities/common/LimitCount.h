#pragma once

#include <algorithm>
#include <cstdint>

namespace vessa {

// Clamps an item count in an event to 0..1,000,000, so that wrong server values can't cause an overflow.
inline int LimitCount(std::int64_t count)
{
  constexpr std::int64_t most = 1'000'000;
  return int(std::clamp<std::int64_t>(count, 0, most));
}

}  // namespace vessa
