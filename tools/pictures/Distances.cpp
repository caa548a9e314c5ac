#include "pictures/Distances.h"

#include <algorithm>

namespace pictures {

// One row further from the nearest mark in each column. No pointer reaches what another does, so that the loop handles
// many pixels at a time.
static void StepOn(const std::uint8_t* __restrict marks, std::uint8_t* __restrict last, std::uint8_t* __restrict out,
                   int width, std::uint8_t far)
{
  for (int x = 0; x < width; x++) {
    const std::uint8_t next = std::min(std::uint8_t(last[x] + 1), far);
    last[x] = marks[x] ? std::uint8_t(0) : next;
    out[x] = std::min(out[x], last[x]);
  }
}

// Up or down to the nearest mark in the same column.
static Grid<std::uint8_t> ColumnDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside)
{
  const std::uint8_t far = std::uint8_t(reach + 1);
  Grid<std::uint8_t> result(marks.width, marks.height, far);
  std::vector<std::uint8_t> last(marks.width);
  const std::uint8_t start = outside == Outside::Marked ? 0 : far;
  std::fill(last.begin(), last.end(), start);
  for (int y = 0; y < marks.height; y++)
    StepOn(marks.Row(y), last.data(), result.Row(y), marks.width, far);
  std::fill(last.begin(), last.end(), start);
  for (int y = marks.height - 1; y >= 0; y--)
    StepOn(marks.Row(y), last.data(), result.Row(y), marks.width, far);
  return result;
}

static std::int16_t FindFarthest(const std::int16_t* distances, int count)
{
  std::int16_t farthest = 0;
  for (int x = 0; x < count; x++)
    farthest = std::max(farthest, distances[x]);
  return farthest;
}

// From the squared distances within columns to those in all directions.
static void MeasureAcross(const std::int16_t* columns, int count, int reach, std::int16_t far, std::int16_t* out)
{
  std::copy_n(columns, count, out);
  if (std::all_of(columns - reach, columns + count + reach, [&](int distance) { return distance == far; }))
    return;
  std::int16_t farthest = far;
  for (int step = 1; step <= reach && step * step < farthest; step++) {
    const std::int16_t *left = columns - step, *right = columns + step;
    const std::int16_t square = std::int16_t(step * step);
    for (int x = 0; x < count; x++) {
      const std::int16_t nearer = std::int16_t(std::min(left[x], right[x]) + square);
      out[x] = std::min(out[x], nearer);
    }
    if (step % 4 == 0)
      farthest = FindFarthest(out, count);
  }
}

Grid<std::int16_t> SquaredDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside)
{
  const int width = marks.width;
  const std::int16_t far = std::int16_t((reach + 1) * (reach + 1));
  const Grid<std::uint8_t> columns = ColumnDistances(marks, reach, outside);
  Grid<std::int16_t> result(width, marks.height, far);
  // A margin on both sides spares the inner loop any test; this way it handles eight pixels at a time. Short pieces
  // stay in the nearest cache, and most are far from any mark or need few steps.
  constexpr int piece = 256;
  std::vector<std::int16_t> padded(width + 2 * reach, outside == Outside::Marked ? std::int16_t(0) : far);
  for (int y = 0; y < marks.height; y++) {
    const std::uint8_t* column = columns.Row(y);
    if (outside == Outside::Free && std::all_of(column, column + width, [&](int d) { return d > reach; }))
      continue;
    std::int16_t* centre = padded.data() + reach;
    for (int x = 0; x < width; x++)
      centre[x] = std::int16_t(column[x] * column[x]);
    for (int begin = 0; begin < width; begin += piece)
      MeasureAcross(centre + begin, std::min(piece, width - begin), reach, far, result.Row(y) + begin);
  }
  return result;
}

}  // namespace pictures
