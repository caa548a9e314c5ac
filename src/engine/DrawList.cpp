#include "engine/DrawList.h"

namespace engine {

void DrawList::Clear()
{
  m_calls.clear();
  m_vertices.clear();
  m_triangles.clear();
}

void DrawList::Add(const State&, std::span<const Vertex>, std::span<const std::uint32_t>) {}

void DrawList::Add(const State&, const std::shared_ptr<Mesh>&, const Matrix&, const ShaderValues&) {}

bool DrawList::Equals(const DrawList&) const
{
  return false;
}

}  // namespace engine
