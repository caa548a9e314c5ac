#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// Kinds of timed events. The names are those in the server's list and of the asset packages.
enum class CommonActivityType : std::int32_t { Unknown, dig, egg, season_roll, season_flip, season_dig };
REFLECT_ENUM(CommonActivityType, Unknown, dig, egg, season_roll, season_flip, season_dig)

}  // namespace vessa
