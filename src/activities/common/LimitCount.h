#pragma once

#include <algorithm>
#include <cstdint>

namespace vessa {

// What a player gets and holds in an event, whatever the server writes.
inline int LimitCount(std::int64_t count)
{
  constexpr std::int64_t most = 1'000'000;
  return int(std::clamp<std::int64_t>(count, 0, most));
}

}  // namespace vessa
