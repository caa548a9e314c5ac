#include "engine/drawing/DrawList.h"

#include <cstring>

namespace engine {

void DrawList::Clear()
{
  m_isFilled = false;
  m_calls.clear();
  m_vertices.clear();
  m_triangles.clear();
}

void DrawList::Fill(Color color)
{
  Clear();
  m_isFilled = true;
  m_fill = color;
}

void DrawList::Add(const State& state, std::span<const Vertex> vertices,
                   std::span<const std::uint32_t> triangles)
{
  if (m_calls.empty() || m_calls.back().mesh || m_calls.back().state != state)
    m_calls.push_back({.state = state, .firstIndex = int(m_triangles.size())});
  m_calls.back().indexCount += int(triangles.size());
  const std::uint32_t first = m_vertices.size();
  m_vertices.insert(m_vertices.end(), vertices.begin(), vertices.end());
  for (const std::uint32_t corner : triangles)
    m_triangles.push_back(first + corner);
}

void DrawList::Add(const State& state, const std::shared_ptr<Mesh>& mesh, const Matrix& toWorld,
                   const Matrix& worldToTarget, const ShaderValues& values)
{
  m_calls.push_back(
      {.state = state, .mesh = mesh, .toWorld = toWorld, .worldToTarget = worldToTarget, .values = values});
}

bool DrawList::Call::operator==(const Call& other) const
{
  return state == other.state && indexCount == other.indexCount && mesh == other.mesh &&
         toWorld == other.toWorld && worldToTarget == other.worldToTarget &&
         values.m_version == other.values.m_version;
}

template <class T>
static bool AreSameBytes(const std::vector<T>& a, const std::vector<T>& b)
{
  return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

bool DrawList::operator==(const DrawList& other) const
{
  return m_isFilled == other.m_isFilled && m_fill == other.m_fill && m_calls == other.m_calls &&
         AreSameBytes(m_triangles, other.m_triangles) && AreSameBytes(m_vertices, other.m_vertices);
}

}  // namespace engine
