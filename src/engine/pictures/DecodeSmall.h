#pragma once

#include <optional>
#include <string_view>

#include "engine/pictures/Pixels.h"

namespace engine {

// Decodes a photo at a reduced size, at which no side is shorter than shortestSide unless the photo is that
// small. The result is turned upright as the camera's notes say. The photo in full size is never held in
// memory.
std::optional<Pixels> DecodeSmall(std::string_view file, int shortestSide);

}  // namespace engine
