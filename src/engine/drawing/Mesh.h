#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Math.h"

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

  // Whoever changes a mesh that is being drawn says so: everything, or a range of vertices, whose number
  // stays.
  void MarkChanged();
  void MarkChanged(int firstVertex, int count);

  Mesh() = default;
  ~Mesh();
  Mesh(const Mesh&) = delete;

private:
  friend class Renderer;
  struct Sent {  // its place on the graphics side
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    int indexCount = 0;
  };
  Sent m_sent;
  bool m_isChanged = true;
  int m_changedFrom = 0, m_changedTo = 0;
};

}  // namespace engine
