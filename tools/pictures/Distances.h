#pragma once

#include <cstdint>
#include <functional>

#include "pictures/Grid.h"

namespace pictures {

enum class Outside { Free, Marked };

// Returns the squared distance from each pixel to the nearest marked pixel. Exact up to `reach` pixels (at
// most 120); larger distances are only known to be greater than reach squared.
Grid<std::int16_t> SquaredDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside);

// Calls `visit` with the squared distances of each row, beginning with the bottom row. `reach` can be at most
// 14. Pixels outside of the picture count as unmarked.
void ForEachNearRow(const Grid<std::uint8_t>& marks, int reach,
                    const std::function<void(int y, const std::uint8_t* distances)>& visit);

}  // namespace pictures
