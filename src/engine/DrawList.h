#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/Material.h"
#include "engine/Mesh.h"

namespace engine {

// Everything that a frame draws, in order. Neighbours that look alike become one call; a list that equals the
// last frame's needs no drawing at all.
class DrawList {
public:
  struct State {
    std::shared_ptr<Material> material;  // null: the common one of canvases
    std::shared_ptr<Texture> texture;
    Rect clip;  // in pixels of the target; empty: no clipping
    bool operator==(const State&) const = default;
  };

  void Clear();
  // Vertices are already where they belong on the target, in its pixels.
  void Add(const State& state, std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles);
  // A mesh that stays on the graphics side.
  void Add(const State& state, const std::shared_ptr<Mesh>& mesh, const Matrix& toTarget,
           const ShaderValues& values);
  bool Equals(const DrawList& other) const;

private:
  friend class Renderer;
  struct Call {
    State state;
    int firstIndex = 0, indexCount = 0;
    std::shared_ptr<Mesh> mesh;
    Matrix toTarget;
    ShaderValues values;
  };
  std::vector<Call> m_calls;
  std::vector<Vertex> m_vertices;
  std::vector<std::uint32_t> m_triangles;
};

}  // namespace engine
