#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa::TriangulateTools {

// Cuts a polygon into triangles: three indices of its corners for each, counter-clockwise. Of a polygon that
// crosses itself, the part found before no corner could be cut off any more.
std::vector<int> Triangulate2D(std::span<const Vec2> points);

}  // namespace vessa::TriangulateTools
