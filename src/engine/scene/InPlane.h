#pragma once

#include "engine/base/Math.h"

namespace engine {

// Projects a point of the world along the z-axis onto an object's plane. Returns the result in the object's
// local coordinates, or a point very far away if the plane is parallel to the z-axis.
inline Vec2 FindInPlane(const Matrix& toWorld, Vec2 worldPoint)
{
  const Vec3 x = toWorld.x, y = toWorld.y;
  const Vec2 to = worldPoint - Vec2(toWorld.origin);
  const float area = x.x * y.y - x.y * y.x;
  if (std::abs(area) < 1e-6f * x.Length() * y.Length())
    return {1e9f, 1e9f};
  return Vec2{to.x * y.y - to.y * y.x, to.y * x.x - to.x * x.y} / area;
}

// Transforms a rectangle, and returns the smallest upright rectangle around the result.
inline Rect BoxAround(const Matrix& toTarget, const Rect& rect)
{
  const Vec2 center = Vec2(toTarget * Vec3(rect.Center())), half = rect.Size() / 2;
  const Vec2 reach{std::abs(toTarget.x.x) * half.x + std::abs(toTarget.y.x) * half.y,
                   std::abs(toTarget.x.y) * half.x + std::abs(toTarget.y.y) * half.y};
  return Rect::Between(center - reach, center + reach);
}

}  // namespace engine
