#pragma once

#include <algorithm>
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

// Marks one of each two pixels that touch and belong to different areas. Of a map that is `step` times finer
// than the result, it looks at every so many pixels only.
Grid<std::uint8_t> MarkBorders(const AreaMap& map, int step = 1);

// Calls with both areas wherever two pixels of different ones touch.
template <class Visit>
void ForEachBorder(const AreaMap& map, Visit visit)
{
  constexpr int piece = 16;  // most have no border at all
  for (int y = 0; y + 1 < map.height; y++) {
    const std::uint16_t *row = map.Row(y), *above = map.Row(y + 1);
    for (int x = 0; x + 1 < map.width; x++) {
      while (x + piece < map.width && std::equal(row + x, row + x + piece, row + x + 1) &&
             std::equal(row + x, row + x + piece, above + x))
        x += piece;
      if (x + 1 == map.width)
        break;
      for (const std::uint16_t other : {row[x + 1], above[x]})
        if (other != row[x])
          visit(row[x], other);
    }
  }
}

}  // namespace pictures
