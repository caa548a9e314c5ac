#include "pictures/Distances.h"

#include <algorithm>

namespace pictures {

// Up or down to the nearest mark in the same column.
static Grid<std::uint8_t> ColumnDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside)
{
  const std::uint8_t far = std::uint8_t(reach + 1);
  Grid<std::uint8_t> result(marks.width, marks.height);
  std::vector<std::uint8_t> last(marks.width);
  const auto step = [&](int y, bool isFirstPass) {
    const std::uint8_t* mark = marks.Row(y);
    std::uint8_t* out = result.Row(y);
    for (int x = 0; x < marks.width; x++) {
      const std::uint8_t next = mark[x] ? 0 : std::min<std::uint8_t>(last[x] + 1, far);
      last[x] = next;
      out[x] = isFirstPass ? next : std::min(out[x], next);
    }
  };
  const std::uint8_t start = outside == Outside::Marked ? 0 : far;
  std::fill(last.begin(), last.end(), start);
  for (int y = 0; y < marks.height; y++)
    step(y, true);
  std::fill(last.begin(), last.end(), start);
  for (int y = marks.height - 1; y >= 0; y--)
    step(y, false);
  return result;
}

Grid<std::int16_t> SquaredDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside)
{
  const int width = marks.width;
  const std::int16_t far = std::int16_t((reach + 1) * (reach + 1));
  const Grid<std::uint8_t> columns = ColumnDistances(marks, reach, outside);
  Grid<std::int16_t> result(width, marks.height, far);
  // A margin on both sides spares the inner loop any test; this way it handles eight pixels at a time.
  std::vector<std::int16_t> padded(width + 2 * reach, outside == Outside::Marked ? std::int16_t(0) : far);
  for (int y = 0; y < marks.height; y++) {
    const std::uint8_t* column = columns.Row(y);
    if (outside == Outside::Free && std::all_of(column, column + width, [&](int d) { return d > reach; }))
      continue;
    std::int16_t* centre = padded.data() + reach;
    for (int x = 0; x < width; x++)
      centre[x] = std::int16_t(column[x] * column[x]);
    std::int16_t* out = result.Row(y);
    std::copy(centre, centre + width, out);
    for (int step = 1; step <= reach; step++) {
      const std::int16_t *left = centre - step, *right = centre + step;
      const std::int16_t square = std::int16_t(step * step);
      for (int x = 0; x < width; x++) {
        const std::int16_t nearer = std::int16_t(std::min(left[x], right[x]) + square);
        out[x] = std::min(out[x], nearer);
      }
    }
  }
  return result;
}

}  // namespace pictures
