#pragma once

#include <vector>

#include "engine/base/Math.h"

namespace engine {

enum class PathKind : std::int32_t { Linear, CatmullRom, Bezier };

// A path through points, stored as short straight lines so that objects can move along it at constant speed.
class Path {
public:
  // Points of a Bezier path: the start, then two handles and an end point for each piece. A CatmullRom path
  // whose first and last points are equal is smooth at that point, too.
  Path(const std::vector<Vec3>& points, PathKind kind);

  Vec3 At(float share) const;
  float GetLength() const { return m_ways.back(); }

private:
  void Add(Vec3 point);

  std::vector<Vec3> m_points;
  std::vector<float> m_ways;  // length of the path from its start to each point
};

// Returns the point of a smooth curve between b (t = 0) and c (t = 1); a and d are the points before and
// after.
Vec3 CatmullRom(Vec3 a, Vec3 b, Vec3 c, Vec3 d, float t);

}  // namespace engine
