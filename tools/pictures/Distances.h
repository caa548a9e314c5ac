#pragma once

#include <cstdint>
#include <functional>

#include "pictures/Grid.h"

namespace pictures {

enum class Outside { Free, Marked };

// The squared distance from each pixel to the nearest marked one, exact up to `reach` pixels (120 at most)
// and above the square of it beyond.
Grid<std::int16_t> SquaredDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside);

// The same for 14 pixels at most, a row at a time, from the bottom up. Nothing outside is marked.
void ForEachNearRow(const Grid<std::uint8_t>& marks, int reach,
                    const std::function<void(int y, const std::uint8_t* distances)>& visit);

}  // namespace pictures
