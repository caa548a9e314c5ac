#pragma once

#include <cstdint>
#include <vector>

#include "engine/Math.h"

namespace engine {

struct Vertex {
  Vec3 position;
  Vec2 uv;
  Color32 color;
  Vec4 extra;  // for effects: the shader gets it as it is
};

// Triangles; three indexes each. Canvas graphics and meshes of the world are made of the same vertices.
class Mesh {
public:
  std::vector<Vertex> vertices;
  std::vector<std::uint32_t> triangles;

  void Clear();
  void AddQuad(const Rect& place, const Rect& uv, Color32 color);
  void AddQuad(const Vertex (&corners)[4]);  // lower left, upper left, upper right, lower right

  // Whoever changes a mesh that is being drawn says so: everything, or a range of vertices.
  void MarkChanged() { MarkChanged(0, -1); }
  void MarkChanged(int firstVertex, int count);

private:
  friend class Renderer;
  unsigned m_version = 0;  // of triangles and number of vertices
  int m_changedFrom = 0, m_changedTo = -1;
  unsigned m_buffers[3] = {};

public:
  Mesh() = default;
  ~Mesh();
  Mesh(const Mesh&) = delete;
};

}  // namespace engine
