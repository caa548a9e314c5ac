#pragma once

#include <cstddef>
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

}  // namespace pictures
