#pragma once

#include <vector>

#include "engine/base/Math.h"

namespace engine {

enum class PathKind : std::int32_t { Linear, CatmullRom, Bezier };

// A way through points, cut into short straight lines, so that things move along it evenly.
class Path {
public:
  // A Bézier path lists two handles and a point, again and again. A smooth one that ends where it began is as
  // smooth there.
  Path(const std::vector<Vec3>& points, PathKind kind);

  Vec3 At(float share) const;
  float GetLength() const { return m_ways.back(); }

private:
  void Add(Vec3 point);

  std::vector<Vec3> m_points;
  std::vector<float> m_ways;  // from the start to each point
};

// Between the second of four points and the third, as t goes from 0 to 1.
Vec3 CatmullRom(Vec3 a, Vec3 b, Vec3 c, Vec3 d, float t);

}  // namespace engine
