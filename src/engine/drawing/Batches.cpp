#include "engine/drawing/Batches.h"

namespace engine {

void Batches::Start(const Rect& area)
{
  m_area = area;
  m_count = 0;
  for (const auto& batch : m_batches)
    batch->state = {};  // releases the batch's texture and material
  m_last = {};
}

// Returns the first and last grid cell between two coordinates, along one axis.
static std::pair<int, int> FieldsBetween(float from, float to, float length, int count)
{
  const float scale = count / length;
  const int first = std::clamp(int(from * scale), 0, count - 1);
  return {first, std::clamp(int(to * scale), first, count - 1)};
}

Mesh& Batches::Add(const DrawList::State& state, const Rect& box)
{
  const Vec2 min = box.Min() - m_area.Min(), max = box.Max() - m_area.Min();
  const auto [left, right] = FieldsBetween(min.x, max.x, m_area.width, columns);
  const auto [bottom, top] = FieldsBetween(min.y, max.y, m_area.height, rows);
  int index = 0;
  for (int y = bottom; y <= top; ++y) {
    for (int x = left; x <= right; ++x)
      index = std::max(index, m_last[y][x] - 1);
  }
  while (index < m_count && m_batches[index]->state != state)
    ++index;
  if (index == m_count) {
    if (m_count == int(m_batches.size()))
      m_batches.push_back(std::make_unique<Batch>());
    m_batches[m_count]->state = state;
    m_batches[m_count++]->mesh.Clear();
  }
  for (int y = bottom; y <= top; ++y)
    std::fill(&m_last[y][left], &m_last[y][right] + 1, std::uint16_t(index + 1));
  return m_batches[index]->mesh;
}

void Batches::Draw(DrawList& list) const
{
  for (int i = 0; i < m_count; ++i) {
    const auto& [state, mesh] = *m_batches[i];
    list.Add(state, mesh.vertices, mesh.triangles);
  }
}

}  // namespace engine
