#pragma once

#include <optional>
#include <string_view>

#include "engine/pictures/Pixels.h"

namespace engine {

// Decodes a photo at a reduced size, without creating the picture in full size first. No side gets shorter
// than shortestSide, unless the photo itself is that small. A JPEG is turned upright according to its Exif
// data.
std::optional<Pixels> DecodeSmall(std::string_view file, int shortestSide);

}  // namespace engine
