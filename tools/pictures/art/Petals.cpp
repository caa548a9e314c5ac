/*
 * Turns a ring of petals into outlines sized to touch but not overlap where they can be seen.
 * PetalWidth() finds the largest half width that the unit shape allows, DrawPetals() works it out
 * once for the ring, and PetalPath() scales, turns and mirrors the shape for each petal.
 */
#include "pictures/art/Petals.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace pictures {

namespace {

// A Bézier curve of one side of a petal, from its foot to its tip. x runs along the petal's axis, y is the
// distance from the axis.
using Curve = std::array<Vec2, 4>;

// The curves of a list must join end to end and finish at (1, 0), because PetalPath() goes on from
// the tip to the other side without a line.
const std::vector<Curve>& SideOf(PetalShape shape)
{
  static const std::vector<Curve> leaf{{{{0, 0}, {0.25f, 1.15f}, {0.65f, 1.25f}, {1, 0}}}};
  static const std::vector<Curve> round{{{{0, 0}, {0.2f, 0.75f}, {0.35f, 1}, {0.62f, 1}}},
                                        {{{0.62f, 1}, {0.86f, 1}, {1, 0.6f}, {1, 0}}}};
  static const std::vector<Curve> pointed{{{{0, 0}, {0.1f, 1.2f}, {0.6f, 1.35f}, {0.8f, 0.7f}}},
                                          {{{0.8f, 0.7f}, {0.86f, 0.4f}, {0.95f, 0.15f}, {1, 0}}}};
  static const std::vector<Curve> arch{{{{0, 0.85f}, {0.2f, 0.9f}, {0.4f, 0.96f}, {0.55f, 1}}},
                                       {{{0.55f, 1}, {0.8f, 0.9f}, {0.93f, 0.4f}, {1, 0}}}};
  switch (shape) {
    case PetalShape::Leaf:
      return leaf;
    case PetalShape::Round:
      return round;
    case PetalShape::Pointed:
      return pointed;
    default:
      return arch;
  }
}

Vec2 PointOn(const Curve& curve, float t)
{
  const float u = 1 - t;
  return curve[0] * (u * u * u) + curve[1] * (3 * u * u * t) + curve[2] * (3 * u * t * t) +
         curve[3] * (t * t * t);
}

}  // namespace

float PetalWidth(const PetalRing& ring)
{
  // Neighbours meet on a ray half a petal's angle from the axis. At radius 200 with 12 petals that
  // ray is 200 * tan(15°) = 53.6 away, which limits a point with y 1; the smallest limit over 41
  // samples per curve wins.
  const float slope = std::tan(float(M_PI) / ring.count);
  float width = 1e9f;
  for (const Curve& curve : SideOf(ring.shape))
    for (int step = 0; step <= 40; step++) {
      const Vec2 point = PointOn(curve, step / 40.f);
      const float radius = ring.from + (ring.to - ring.from) * point.x;
      // Covered parts do not count, nor do points almost on the axis, whose limits would be huge.
      if (radius >= ring.visibleFrom && point.y > 0.02f)
        width = std::min(width, radius * slope / point.y);
    }
  return width * ring.width;
}

static Path PetalPath(const PetalRing& ring, float angle, float width)
{
  const Vec2 along = Around({}, ring.to - ring.from, angle), across = Around({}, width, angle + 90);
  const Vec2 foot = Around(ring.centre, ring.from, angle);
  const auto put = [&](Vec2 point, float side) { return foot + along * point.x + across * (point.y * side); };
  const std::vector<Curve>& curves = SideOf(ring.shape);
  Path path;
  path.Move(put(curves.front()[0], 1));
  for (const Curve& curve : curves)
    path.Curve(put(curve[1], 1), put(curve[2], 1), put(curve[3], 1));
  // The way back runs the curves in reverse, with their control points swapped and y negated;
  // closing the path adds the straight foot of an arch.
  for (auto curve = curves.rbegin(); curve != curves.rend(); ++curve)
    path.Curve(put((*curve)[2], -1), put((*curve)[1], -1), put((*curve)[0], -1));
  return path.Close();
}

void DrawPetals(Canvas& canvas, const PetalRing& ring, Colour colour, Colour other)
{
  const float width = PetalWidth(ring);
  for (int i = 0; i < ring.count; i++)
    canvas.Draw(PetalPath(ring, (i + ring.turn) * 360 / ring.count - 90, width), i % 2 ? other : colour);
}

void DrawPetals(Canvas& canvas, const PetalRing& ring, Colour colour)
{
  DrawPetals(canvas, ring, colour, colour);
}

Path RingSegment(Vec2 centre, float inner, float outer, float from, float to)
{
  // SVG needs this flag to pick the longer arc. The angles must be less than 360 degrees apart,
  // since an arc that ends where it starts is not drawn.
  const bool isLong = to - from > 180;
  return Path()
      .Move(Around(centre, outer, from))
      .Arc(outer, Around(centre, outer, to), true, isLong)
      .Line(Around(centre, inner, to))
      .Arc(inner, Around(centre, inner, from), false, isLong)
      .Close();
}

}  // namespace pictures
