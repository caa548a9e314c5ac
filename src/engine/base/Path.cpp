#include "engine/base/Path.h"

#include <algorithm>

namespace engine {

Vec3 CatmullRom(Vec3 a, Vec3 b, Vec3 c, Vec3 d, float t)
{
  return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
          (b * 3 - a - c * 3 + d) * (t * t * t)) *
         0.5f;
}

// Returns the point at t (0 to 1) of one piece of the path.
static Vec3 PointOf(const std::vector<Vec3>& points, PathKind kind, int piece, float t)
{
  if (kind == PathKind::Linear)
    return Lerp(points[piece], points[piece + 1], t);
  if (kind == PathKind::Bezier) {
    const Vec3* const p = &points[piece * 3];
    const float rest = 1 - t;
    return p[0] * (rest * rest * rest) + p[1] * (3 * rest * rest * t) + p[2] * (3 * rest * t * t) +
           p[3] * (t * t * t);
  }
  const int last = int(points.size()) - 1;
  const bool isClosed = points[0] == points[last];
  return CatmullRom(points[piece > 0  ? piece - 1
                           : isClosed ? last - 1
                                      : 0],
                    points[piece], points[piece + 1],
                    points[piece + 2 <= last ? piece + 2
                           : isClosed        ? 1
                                             : last],
                    t);
}

Path::Path(const std::vector<Vec3>& points, PathKind kind)
{
  const int pieces = (int(points.size()) - 1) / (kind == PathKind::Bezier ? 3 : 1);
  const int steps = kind == PathKind::Linear ? 1 : 16;
  Add(points.front());
  for (int i = 0; i < pieces * steps; ++i)
    Add(PointOf(points, kind, i / steps, float(i % steps + 1) / steps));
}

void Path::Add(Vec3 point)
{
  m_ways.push_back(m_ways.empty() ? 0 : m_ways.back() + (point - m_points.back()).Length());
  m_points.push_back(point);
}

Vec3 Path::At(float share) const
{
  const float way = share * m_ways.back();
  const auto next = std::ranges::upper_bound(m_ways, way) - m_ways.begin();
  const auto to = std::clamp<std::ptrdiff_t>(next, 1, std::ssize(m_ways) - 1);
  if (std::ssize(m_ways) == 1 || m_ways[to] == m_ways[to - 1])
    return m_points.back();
  return Lerp(m_points[to - 1], m_points[to], (way - m_ways[to - 1]) / (m_ways[to] - m_ways[to - 1]));
}

}  // namespace engine
