#include "engine/drawing/Mesh.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Renderer.h"

namespace engine {

Mesh::~Mesh()
{
  if (Renderer* const renderer = Renderer::Get(); renderer && m_sent.vertexArray != 0)
    renderer->DeleteMesh(*this);
}

void Mesh::Clear()
{
  vertices.clear();
  triangles.clear();
}

void Mesh::AddQuad(const Vertex (&corners)[4])
{
  const std::uint32_t first = vertices.size();
  vertices.insert(vertices.end(), corners, corners + 4);
  for (const std::uint32_t corner : {0, 1, 2, 2, 3, 0})
    triangles.push_back(first + corner);
}

void Mesh::AddQuad(const Rect& place, const Rect& uv, Color32 color)
{
  const Vec2 min = place.Min(), max = place.Max(), uvMin = uv.Min(), uvMax = uv.Max();
  AddQuad({{min, uvMin, color, {}},
           {{min.x, max.y}, {uvMin.x, uvMax.y}, color, {}},
           {max, uvMax, color, {}},
           {{max.x, min.y}, {uvMax.x, uvMin.y}, color, {}}});
}

void Mesh::MarkChanged()
{
  m_isChanged = true;
  DrawList::NoteChange();
}

void Mesh::MarkChanged(int firstVertex, int count)
{
  const bool isFirst = m_changedFrom == m_changedTo;
  m_changedFrom = isFirst ? firstVertex : std::min(m_changedFrom, firstVertex);
  m_changedTo = std::max(m_changedTo, firstVertex + count);
  DrawList::NoteChange();
}

}  // namespace engine
