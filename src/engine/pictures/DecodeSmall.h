#pragma once

#include <optional>
#include <string_view>

#include "engine/pictures/Pixels.h"

namespace engine {

// Decodes a photo at a reduced size. No side gets shorter than shortestSide, unless the photo itself is that
// small. The result is turned upright by the camera's Exif data. The photo in full size is never held in
// memory.
std::optional<Pixels> DecodeSmall(std::string_view file, int shortestSide);

}  // namespace engine
