#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa::TriangulateTools {

// Cuts a polygon into triangles. Returns three indices of "points" for each triangle, counter-clockwise. For
// a polygon that crosses itself, the result may cover only a part.
std::vector<int> Triangulate2D(std::span<const Vec2> points);

}  // namespace vessa::TriangulateTools
