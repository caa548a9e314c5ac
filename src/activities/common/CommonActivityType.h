#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// The kinds of timed activities. The server calls them by these names, and so are their packages.
enum class CommonActivityType : std::int32_t { Unknown, dig, egg, season_roll, season_flip, season_dig };
REFLECT_ENUM(CommonActivityType, Unknown, dig, egg, season_roll, season_flip, season_dig)

}  // namespace vessa
