#pragma once

#include <array>
#include <vector>

#include "engine/drawing/DrawList.h"

namespace engine {

// Joins what is drawn alike into few calls, although other things lie in between: only what overlaps has to
// keep its order. A list of 200 rows so becomes one call for all its cards and one for all its texts.
class Batches {
public:
  void Start(const Rect& area);
  // For something that covers this box, to which the caller adds vertices and triangles.
  Mesh& Add(const DrawList::State& state, const Rect& box);
  void Draw(DrawList& list) const;

private:
  static constexpr int columns = 32, rows = 64;
  struct Batch {
    DrawList::State state;
    Mesh mesh;
  };

  Rect m_area;
  std::vector<std::unique_ptr<Batch>> m_batches;  // more than are in use: their memory serves again
  int m_count = 0;
  // For each field of the area the last batch that covers it, counted from 1.
  std::array<std::array<std::uint16_t, columns>, rows> m_last{};
};

}  // namespace engine
