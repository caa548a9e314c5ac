#pragma once

#include <array>
#include <vector>

#include "engine/drawing/DrawList.h"

namespace engine {

// Joins graphics with the same material and texture into few draw calls, even if other graphics lie between
// them in z-order: only overlapping graphics must keep their order. A list of 200 rows needs one call for all
// cards and one for all texts.
class Batches {
public:
  void Start(const Rect& area);
  // Returns the mesh to which the caller must add the triangles of a graphic. The graphic must lie inside the
  // box.
  Mesh& Add(const DrawList::State& state, const Rect& box);
  void Draw(DrawList& list) const;

private:
  static constexpr int columns = 32, rows = 64;
  struct Batch {
    DrawList::State state;
    Mesh mesh;
  };

  Rect m_area;
  // The first m_count batches are in use; the others are kept to reuse their memory.
  std::vector<std::unique_ptr<Batch>> m_batches;
  int m_count = 0;
  // For each cell of a grid over the area: number of the last batch that covers it, counted from 1, or 0.
  std::array<std::array<std::uint16_t, columns>, rows> m_last{};
};

}  // namespace engine
