#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"

namespace engine {

// The draw calls of one frame for one target, in z-order. Triangles that are added one after the other with
// the same state share one call.
class DrawList {
public:
  struct State {
    std::shared_ptr<Material> material;  // null stands for the default material of canvases
    // Texture for the shader's "_MainTex"; null: the texture of the material, or plain white.
    std::shared_ptr<Texture> texture;
    Rect clip;  // clipping rectangle in pixels of the target; empty: no clipping
    bool operator==(const State&) const = default;
  };

  void Clear();
  void Fill(Color color);  // fills the whole target and removes all earlier calls
  // Adds triangles whose vertices are in pixels of the target.
  void Add(const State& state, std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles);
  // Adds a mesh that is kept in graphics memory.
  void Add(const State& state, const std::shared_ptr<Mesh>& mesh, const Matrix& toWorld,
           const Matrix& worldToTarget, const ShaderValues& values);

  bool IsEmpty() const { return m_calls.empty() && !m_isFilled; }
  // Returns whether both lists draw the same. A list only refers to its textures and meshes, so callers must
  // also check that CountChanges() is still the same.
  bool operator==(const DrawList& other) const;
  // Must be called when a texture, a mesh or a shader value has changed, so that the next frame is drawn
  // anew.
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
