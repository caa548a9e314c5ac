#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <vector>

namespace pictures {

// A value for each pixel. Row 0 is at the bottom, as in the game.
template <class T>
struct Grid {
  int width = 0, height = 0;
  std::vector<T> cells;

  Grid() = default;
  Grid(int width, int height, T value = {})
      : width(width), height(height), cells(std::size_t(width) * height, value)
  {
  }
  T* Row(int y) { return cells.data() + std::size_t(y) * width; }
  const T* Row(int y) const { return cells.data() + std::size_t(y) * width; }
  T& At(int x, int y) { return Row(y)[x]; }
  const T& At(int x, int y) const { return Row(y)[x]; }
  bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < width && y < height; }
};

// Returns the column behind the last of the equal cells that begin at x. Pictures consist of large flat
// areas, so many functions process such runs instead of single pixels.
template <class T>
int FindEndOfRun(const T* row, int x, int width)
{
  constexpr int piece = 32 / sizeof(T);  // number of cells that are compared at once
  const T value = row[x++];
  if (x < width && row[x] != value)
    return x;
  for (; x + piece <= width; x += piece) {
    T difference = 0;
    for (int i = 0; i < piece; i++)
      difference |= row[x + i] ^ value;
    if (difference)
      break;
  }
  while (x < width && row[x] == value)
    x++;
  return x;
}

// Replaces the value of each cell by `values[value]`.
template <class T>
void Replace(Grid<T>& grid, const std::vector<T>& values)
{
  const int size = int(grid.cells.size());
  T* cells = grid.cells.data();
  for (int begin = 0, end; begin < size; begin = end) {
    end = FindEndOfRun(cells, begin, size);
    if (const T value = values[cells[begin]]; value != cells[begin])
      std::fill(cells + begin, cells + end, value);
  }
}

// Calls `visit` with the column of each marked pixel. Fast if there are few marks, as it checks eight pixels
// at once.
template <class Visit>
void ForEachMark(const std::uint8_t* marks, int width, Visit visit)
{
  for (int x = 0; x < width; x++) {
    for (std::uint64_t eight; x + 8 <= width; x += 8) {
      std::memcpy(&eight, marks + x, 8);
      if (eight)
        break;
    }
    if (x < width && marks[x])
      visit(x);
  }
}

}  // namespace pictures
