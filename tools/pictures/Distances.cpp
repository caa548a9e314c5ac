#include "pictures/Distances.h"

#include <algorithm>
#include <limits>

namespace pictures {

namespace {

// Measures the distance from each pixel to the nearest marked pixel in its column, up to m_reach. Computes a
// few rows at a time, so that they stay in the processor's cache.
class ColumnDistances {
public:
  ColumnDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside)
      : m_marks(marks),
        m_reach(reach),
        m_far(std::uint8_t(reach + 1)),
        m_start(outside == Outside::Marked ? 0 : m_far),
        m_last(marks.width),
        m_rows(marks.width, std::min(marks.height, std::max(16, (1 << 18) / marks.width)))
  {
  }

  // Returns the distances of row y. Must be called for each row, beginning with the bottom row.
  const std::uint8_t* Row(int y)
  {
    if (y % m_rows.height == 0)
      Measure(y);
    return m_rows.Row(y % m_rows.height);
  }

private:
  void Measure(int first)
  {
    const int end = std::min(first + m_rows.height, m_marks.height);
    std::fill(m_rows.cells.begin(), m_rows.cells.end(), m_far);
    int y = std::max(0, first - m_reach);
    std::fill(m_last.begin(), m_last.end(), y == 0 ? m_start : m_far);
    for (; y < end; y++)
      StepTo(y, first, end);
    y = std::min(m_marks.height, end + m_reach) - 1;
    std::fill(m_last.begin(), m_last.end(), y == m_marks.height - 1 ? m_start : m_far);
    for (; y >= first; y--)
      StepTo(y, first, end);
  }

  void StepTo(int y, int first, int end)
  {
    StepOn(m_marks.Row(y), m_last.data(), m_marks.width, m_far);
    if (y >= first && y < end)
      KeepNearer(m_last.data(), m_rows.Row(y - first), m_marks.width);
  }

  // Takes the smaller distance for each pixel. __restrict promises that the arrays don't overlap, which lets
  // the compiler use vector instructions.
  static void KeepNearer(const std::uint8_t* __restrict last, std::uint8_t* __restrict row, int width)
  {
    for (int x = 0; x < width; x++)
      row[x] = std::min(row[x], last[x]);
  }

  // Moves on by one row: the distance of each column grows by 1, or becomes 0 at a mark.
  static void StepOn(const std::uint8_t* __restrict marks, std::uint8_t* __restrict last, int width,
                     std::uint8_t far)
  {
    for (int x = 0; x < width; x++) {
      const std::uint8_t next = std::min(std::uint8_t(last[x] + 1), far);
      last[x] = marks[x] ? std::uint8_t(0) : next;
    }
  }

  const Grid<std::uint8_t>& m_marks;
  int m_reach;
  std::uint8_t m_far, m_start;
  std::vector<std::uint8_t> m_last;
  Grid<std::uint8_t> m_rows;
};

}  // namespace

template <class T>
static T FindNearest(const T* distances, int count)
{
  T nearest = std::numeric_limits<T>::max();
  for (int x = 0; x < count; x++)
    nearest = std::min(nearest, distances[x]);
  return nearest;
}

template <class T>
static T FindFarthest(const T* distances, int count)
{
  T farthest = 0;
  for (int x = 0; x < count; x++)
    farthest = std::max(farthest, distances[x]);
  return farthest;
}

// Computes the squared distances in all directions for a part of a row, from the squared distances within its
// columns.
template <class T>
static void MeasureAcross(const T* columns, int count, int reach, T far, T* __restrict out)
{
  if (FindNearest(columns - reach, count + 2 * reach) == far) {
    std::fill_n(out, count, far);
    return;
  }
  std::copy_n(columns, count, out);
  int farthest = far;
  for (int step = 1; step <= reach && step * step < farthest; step++) {
    const T *left = columns - step, *right = columns + step;
    const T square = T(step * step), most = T(std::numeric_limits<T>::max() - square);
    for (int x = 0; x < count; x++) {
      const T nearer = T(std::min(std::min(left[x], right[x]), most) + square);
      out[x] = std::min(out[x], nearer);
    }
    if (step % 4 == 0)
      farthest = FindFarthest(out, count);
  }
}

template <class T, class Target, class Visit>
static void MeasureRows(const Grid<std::uint8_t>& marks, int reach, Outside outside, Target targetOf,
                        Visit visit)
{
  // The row is padded on both sides, so that the inner loop needs no bounds checks. It is processed in short
  // pieces, as most of them are far from any mark and finish early.
  constexpr int piece = 128;
  const int width = marks.width;
  const T far = T((reach + 1) * (reach + 1));
  ColumnDistances columns(marks, reach, outside);
  std::vector<T> padded(width + 2 * reach, outside == Outside::Marked ? T(0) : far);
  T* centre = padded.data() + reach;
  for (int y = 0; y < marks.height; y++) {
    const std::uint8_t* column = columns.Row(y);
    T* row = targetOf(y);
    for (int x = 0; x < width; x++)
      centre[x] = T(column[x] * column[x]);
    for (int begin = 0; begin < width; begin += piece)
      MeasureAcross<T>(centre + begin, std::min(piece, width - begin), reach, far, row + begin);
    visit(y, row);
  }
}

Grid<std::int16_t> SquaredDistances(const Grid<std::uint8_t>& marks, int reach, Outside outside)
{
  Grid<std::int16_t> result(marks.width, marks.height);
  MeasureRows<std::int16_t>(
      marks, reach, outside, [&](int y) { return result.Row(y); }, [](int, const std::int16_t*) {});
  return result;
}

void ForEachNearRow(const Grid<std::uint8_t>& marks, int reach,
                    const std::function<void(int y, const std::uint8_t* distances)>& visit)
{
  std::vector<std::uint8_t> row(marks.width);
  MeasureRows<std::uint8_t>(
      marks, reach, Outside::Free, [&](int) { return row.data(); }, visit);
}

}  // namespace pictures
