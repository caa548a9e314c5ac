#pragma once

#include <cstdint>

#include "pictures/Grid.h"

namespace pictures {

enum class Outside { Free, Marked };

// The squared distance from each pixel to the nearest marked one, exact up to `reach` pixels (120 at most)
// and above the square of it beyond.
Grid<std::int16_t> SquaredDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside);

}  // namespace pictures
