#pragma once

#include <span>

#include "engine/base/Math.h"

// Shapes on a plane, given by their corners in either direction. They may have dents.
namespace engine::Polygon {

bool Contains(std::span<const Vec2> corners, Vec2 point);
// Whether they share an area; touching edges don't count. A box without an area is a point or a line.
bool Overlaps(std::span<const Vec2> corners, const Rect& box);

}  // namespace engine::Polygon
