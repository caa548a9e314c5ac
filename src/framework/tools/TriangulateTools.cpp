#include "framework/tools/TriangulateTools.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace vessa {

static float Cross(Vec2 a, Vec2 b, Vec2 c)
{
  return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

static float SignedArea(std::span<const Vec2> points)
{
  float doubled = 0;
  Vec2 last = points.back();
  for (const Vec2 point : points) {
    doubled += last.x * point.y - point.x * last.y;
    last = point;
  }
  return doubled / 2;
}

// Whether corner v, between its neighbours u and w, can be cut off as a triangle: it must point outwards and
// contain no other corner.
static bool IsEar(std::span<const Vec2> points, const std::vector<int>& polygon, int u, int v, int w)
{
  const Vec2 a = points[polygon[u]], b = points[polygon[v]], c = points[polygon[w]];
  if (Cross(a, b, c) < std::numeric_limits<float>::denorm_min())
    return false;
  for (int i = 0; i < int(polygon.size()); ++i) {
    const Vec2 point = points[polygon[i]];
    if (i != u && i != v && i != w && Cross(a, b, point) >= 0 && Cross(b, c, point) >= 0 &&
        Cross(c, a, point) >= 0)
      return false;
  }
  return true;
}

std::vector<int> TriangulateTools::Triangulate2D(std::span<const Vec2> points)
{
  std::vector<int> triangles;
  if (points.size() < 3)
    return triangles;
  std::vector<int> polygon(points.size());
  std::iota(polygon.begin(), polygon.end(), 0);
  if (SignedArea(points) <= 0)
    std::ranges::reverse(polygon);

  int v = int(polygon.size()) - 1;
  for (int tries = 2 * int(polygon.size()); polygon.size() > 2 && --tries >= 0;) {
    const int count = int(polygon.size());
    const int u = v % count, w = (u + 2) % count;
    v = (u + 1) % count;
    if (!IsEar(points, polygon, u, v, w))
      continue;
    triangles.insert(triangles.end(), {polygon[u], polygon[v], polygon[w]});
    polygon.erase(polygon.begin() + v);
    tries = 2 * int(polygon.size());
  }
  return triangles;
}

}  // namespace vessa
