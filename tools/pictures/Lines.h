#pragma once

#include "pictures/Partition.h"

namespace pictures {

// The strength of the lines in each pixel of the picture; 255 is solid. There are 16 levels, so that the file
// of the line image needs only four bits per pixel.
using LineMap = Grid<std::uint8_t>;
constexpr int lineStep = 17;

LineMap DrawLines(const Partition& partition);

}  // namespace pictures
