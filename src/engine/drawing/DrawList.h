#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"

namespace engine {

// Everything that a frame draws on one target, in order. Neighbours that look alike become one call.
class DrawList {
public:
  struct State {
    std::shared_ptr<Material> material;  // null: the common one of canvases
    std::shared_ptr<Texture> texture;    // the shader's "_MainTex"; null: the material's own, or plain white
    Rect clip;                           // in pixels of the target; empty: no clipping
    bool operator==(const State&) const = default;
  };

  void Clear();
  void Fill(Color color);  // the whole target, over everything so far
  // Vertices are already where they belong on the target, in its pixels.
  void Add(const State& state, std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles);
  // A mesh that stays on the graphics side.
  void Add(const State& state, const std::shared_ptr<Mesh>& mesh, const Matrix& toWorld,
           const Matrix& worldToTarget, const ShaderValues& values);

  bool IsEmpty() const { return m_calls.empty() && !m_isFilled; }
  // An equal list needs no drawing, as long as nothing has changed that lists only refer to.
  bool operator==(const DrawList& other) const;
  // Whoever changes a texture, a mesh or a shader's value says so here.
  static void NoteChange() { ++s_changes; }
  static unsigned CountChanges() { return s_changes; }

private:
  friend class Renderer;
  struct Call {
    State state;
    int firstIndex = 0, indexCount = 0;
    std::shared_ptr<Mesh> mesh;
    Matrix toWorld, worldToTarget;
    ShaderValues values;

    bool operator==(const Call& other) const;
  };

  inline static unsigned s_changes = 0;

  bool m_isFilled = false;
  Color m_fill;
  std::vector<Call> m_calls;
  std::vector<Vertex> m_vertices;
  std::vector<std::uint32_t> m_triangles;
};

}  // namespace engine
