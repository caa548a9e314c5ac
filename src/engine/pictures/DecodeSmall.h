#pragma once

#include <optional>
#include <string_view>

#include "engine/pictures/Pixels.h"

namespace engine {

// A smaller copy of a photo, whose sides are no shorter than this if they can be. It stands upright, as the
// camera tells, and the photo is never held whole.
std::optional<Pixels> DecodeSmall(std::string_view file, int shortestSide);

}  // namespace engine
