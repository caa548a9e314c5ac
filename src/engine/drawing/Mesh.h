#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// A vertex in the format that the shaders read, see Renderer::SetVertexFormat().
struct Vertex {
  Vec3 position;
  Vec2 uv;
  Color32 color;
  Vec4 extra;  // free values for effects, which the shader receives unchanged
};

// A triangle mesh. "triangles" holds three indexes into "vertices" for each triangle. Canvas graphics and
// objects of the world both use it.
class Mesh {
public:
  std::vector<Vertex> vertices;
  std::vector<std::uint32_t> triangles;

  void Clear();
  void AddQuad(const Rect& place, const Rect& uv, Color32 color);
  // Order of the corners: lower left, upper left, upper right, lower right.
  void AddQuad(const Vertex (&corners)[4]);

  // Must be called after changing a mesh that was drawn before. The second form is enough if only values of
  // these vertices have changed, but not the number of vertices or the triangles.
  void MarkChanged();
  void MarkChanged(int firstVertex, int count);

  Mesh() = default;
  ~Mesh();
  Mesh(const Mesh&) = delete;

private:
  friend class Renderer;
  struct Sent {  // OpenGL objects that hold the mesh
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    int indexCount = 0;
  };
  Sent m_sent;
  bool m_isChanged = true;
  int m_changedFrom = 0, m_changedTo = 0;
};

}  // namespace engine
