/*
 * Gathers what a frame draws into few calls without changing what covers what, and tells whether
 * two lists would draw the same. Vertices that come with an add go into two shared arrays, while
 * m_pieces keeps which run of indices belongs to which call. Meshes added by pointer become calls
 * of their own.
 */
#include "engine/DrawList.h"

#include <cstring>
#include <limits>

namespace engine {

void DrawList::Clear()
{
  m_isFilled = false;
  m_calls.clear();
  m_vertices.clear();
  m_triangles.clear();
  m_pieces.clear();
}

void DrawList::Fill(Color color)
{
  Clear();
  m_isFilled = true;
  m_fill = color;
}

static Rect BoxOf(std::span<const Vertex> vertices)
{
  constexpr float most = std::numeric_limits<float>::max();
  Vec2 min{most, most}, max{-most, -most};
  for (const Vertex& vertex : vertices) {
    min = {std::min(min.x, vertex.position.x), std::min(min.y, vertex.position.y)};
    max = {std::max(max.x, vertex.position.x), std::max(max.y, vertex.position.y)};
  }
  return Rect::Between(min, max);
}

// The latest call that looks alike, if the box can join it without slipping below what was drawn since.
int DrawList::FindCall(const State& state, const Rect& box) const
{
  for (int i = int(m_calls.size()) - 1; i >= 0; --i) {
    const Call& call = m_calls[i];
    if (!call.mesh && call.state == state)
      return i;
    // A mesh's call ends the search, as its box was never filled in and can't be tested.
    if (call.mesh || call.box.Overlaps(box))
      return -1;
  }
  return -1;
}

void DrawList::Add(const State& state, std::span<const Vertex> vertices,
                   std::span<const std::uint32_t> triangles)
{
  const Rect box = BoxOf(vertices);
  if (triangles.empty() || (!state.clip.IsEmpty() && !state.clip.Overlaps(box)))
    return;
  int index = FindCall(state, box);
  if (index < 0) {
    index = int(m_calls.size());
    m_calls.push_back({.state = state, .box = box});
  }
  Call& call = m_calls[index];
  call.box = call.box.Union(box);
  call.indexCount += int(triangles.size());
  const std::uint32_t first = m_vertices.size();
  m_vertices.insert(m_vertices.end(), vertices.begin(), vertices.end());
  // Corners count from the start of their own vertices: with 4 vertices stored before, 0, 1, 2
  // become 4, 5, 6.
  for (const std::uint32_t corner : triangles)
    m_triangles.push_back(first + corner);
  // A call may grow after others have begun, so its indices can lie apart: adds of 6, 3 and 6
  // indices to the calls 0, 1 and 0 give the pieces {0, 6}, {1, 3}, {0, 6}.
  if (!m_pieces.empty() && m_pieces.back().call == index)
    m_pieces.back().indexCount += int(triangles.size());
  else
    m_pieces.push_back({index, int(triangles.size())});
}

void DrawList::Add(const State& state, const std::shared_ptr<Mesh>& mesh, const Matrix& toWorld,
                   const Matrix& worldToTarget, const ShaderValues& values)
{
  m_calls.push_back(
      {.state = state, .mesh = mesh, .toWorld = toWorld, .worldToTarget = worldToTarget, .values = values});
}

bool DrawList::Call::operator==(const Call& other) const
{
  // The box is left out, as it follows from the vertices, which the lists compare themselves.
  // Meshes are compared by pointer.
  return state == other.state && indexCount == other.indexCount && mesh == other.mesh &&
         toWorld == other.toWorld && worldToTarget == other.worldToTarget &&
         values.m_version == other.values.m_version;
}

template <class T>
static bool AreSameBytes(const std::vector<T>& a, const std::vector<T>& b)
{
  return a.size() == b.size() && std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0;
}

bool DrawList::operator==(const DrawList& other) const
{
  // The vertices, usually the largest part, are compared last.
  return m_isFilled == other.m_isFilled && m_fill == other.m_fill && m_pieces == other.m_pieces &&
         m_calls == other.m_calls && AreSameBytes(m_triangles, other.m_triangles) &&
         AreSameBytes(m_vertices, other.m_vertices);
}

}  // namespace engine
