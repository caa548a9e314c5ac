#pragma once

#include <cstdint>
#include <vector>

#include "pictures/Grid.h"

namespace pictures {

// Which part of the drawing each pixel belongs to, by number; 0: to none.
using AreaMap = Grid<std::uint16_t>;
constexpr std::uint16_t noArea = 0;

struct Area {
  int size = 0;
  int x = 0, y = 0;  // one of its pixels
};

struct Areas {
  AreaMap map;
  std::vector<Area> list;  // by number; the first one stands for "none"
};

// Connected pixels of exactly the same value, those of the value `none` left out. Pixels that only meet at a
// corner are not connected. Throws if there are more than the map can number.
Areas FindAreas(const Grid<std::uint32_t>& values, std::uint32_t none);

}  // namespace pictures
