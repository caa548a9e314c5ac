#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// Two numbers in the form that saved files store, such as a cell of a game board
struct MyVector2Int {
  std::int32_t x = 0, y = 0;

  static constexpr MyVector2Int Translate(Vec2Int v) { return {v.x, v.y}; }
  static std::vector<MyVector2Int> Translate(const std::vector<Vec2Int>& vectors)
  {
    std::vector<MyVector2Int> cells;
    for (const Vec2Int v : vectors)
      cells.push_back(Translate(v));
    return cells;
  }
  bool operator==(const MyVector2Int&) const = default;
};
REFLECT(MyVector2Int, x, y)

}  // namespace vessa
