/*
 * Records the path of an object and draws it as a strip of triangles. OnLateFrame() adds points at
 * the front and drops expired ones at the back, so the deque stays sorted by time. Draw() measures
 * the whole path first, then places two vertices at each point.
 */
#include "engine/animation/Trail.h"

#include "engine/base/Clock.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Trail::Clear()
{
  m_points.clear();
}

void Trail::OnLateFrame()
{
  constexpr float shortest = 0.001f;
  const Vec2 place(GetObject().GetWorldPosition());
  const double now = Clock::GameTime();
  // An object at rest adds no further points, so its ribbon shrinks as the old ones expire.
  if (m_points.empty() || (place - m_points.front().place).Length() > shortest)
    m_points.push_front({place, now});
  while (!m_points.empty() && now - m_points.back().time > m_lifetime)
    m_points.pop_back();
}

void Trail::Draw(const View& view, DrawList& list)
{
  if (IsEmpty())
    return;
  float length = 0;
  // Neighbouring points are more than "shortest" apart and there are at least two, so the length
  // is above 0 when "way" is divided by it.
  for (std::size_t i = 1; i < m_points.size(); ++i)
    length += (m_points[i].place - m_points[i - 1].place).Length();
  const Rect uv = m_sprite ? m_sprite->uv : Rect{0, 0, 1, 1};
  const Color32 color = m_color * Color{1, 1, 1, view.alpha};
  const float width = m_width * GetObject().GetToWorld().x.Length();
  m_mesh.Clear();
  float way = 0;
  for (std::size_t i = 0; i < m_points.size(); ++i) {
    if (i > 0)
      way += (m_points[i].place - m_points[i - 1].place).Length();
    const Vec2 ahead = m_points[i > 0 ? i - 1 : 0].place,
               behind = m_points[std::min(i + 1, m_points.size() - 1)].place;
    // If the object turned straight back, both neighbours can coincide; the lower limit then
    // avoids a division by 0.
    const Vec2 along = (ahead - behind) / std::max((ahead - behind).Length(), 1e-6f);
    const float share = way / length;
    const float half = width / 2 * (m_widthOverLength.keys.empty() ? 1 : m_widthOverLength.At(share));
    for (const float side : {0.0f, 1.0f}) {
      const Vec2 across = Vec2{-along.y, along.x} * (half * (2 * side - 1));
      m_mesh.vertices.push_back({.position = view.toTarget * Vec3(m_points[i].place + across),
                                 .uv = uv.Min() + uv.Size() * Vec2{1 - share, side},
                                 .color = color});
    }
    // Point i owns the vertices 2i and 2i + 1. For i = 1, the triangles 2, 3, 5 and 2, 5, 4 join
    // it to point 2.
    const auto corner = std::uint32_t(2 * i);
    if (i + 1 < m_points.size())
      m_mesh.triangles.insert(m_mesh.triangles.end(),
                              {corner, corner + 1, corner + 3, corner, corner + 3, corner + 2});
  }
  list.Add({nullptr, m_sprite ? m_sprite->texture : nullptr, view.area}, m_mesh.vertices, m_mesh.triangles);
}

}  // namespace engine
