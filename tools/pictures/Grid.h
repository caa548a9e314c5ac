#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <vector>

namespace pictures {

// One value for each pixel. Rows count from the bottom, as in the game.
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

// Pictures are flat, so most work is done for a whole run of equal cells. This is where the run ends that
// begins at x.
template <class T>
int FindEndOfRun(const T* row, int x, int width)
{
  constexpr int piece = 32 / sizeof(T);  // compared at once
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

// Changes the value of each cell to what the list has in its place.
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

// Calls with each x that is marked, where few are.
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
