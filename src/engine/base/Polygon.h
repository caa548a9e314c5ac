#pragma once

#include <span>

#include "engine/base/Math.h"

// Geometry of polygons. The corners are listed clockwise or counter-clockwise, and the polygon may be
// concave.
namespace engine::Polygon {

bool Contains(std::span<const Vec2> corners, Vec2 point);
// Returns whether polygon and box overlap; touching edges don't count. Of a box without width or height only
// the centre is tested.
bool Overlaps(std::span<const Vec2> corners, const Rect& box);

}  // namespace engine::Polygon
