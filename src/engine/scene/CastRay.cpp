/*
 * Finds the active quad collider that a ray meets at the smallest distance, testing each in its
 * object's own coordinates, where the quad lies at z = 0.
 */
#include <limits>

#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {

std::optional<RayHit> CastRay(const Ray& ray, std::uint32_t layers)
{
  std::optional<RayHit> nearest;
  float shortest = std::numeric_limits<float>::max();
  for (const QuadCollider* const collider : QuadCollider::GetAll()) {
    if (!collider->IsActive() || !(layers >> collider->GetObject().GetLayer() & 1))
      continue;
    SceneObject& object = collider->GetObject();
    const Matrix toLocal = object.GetToWorld().Inverse();
    // The direction must not be normalized here: the distance found with it is also used along the
    // world ray and compared between objects.
    const Vec3 origin = toLocal * ray.origin, direction = toLocal.Turn(ray.direction);
    if (direction.z == 0)
      continue;
    const float distance = -origin.z / direction.z;
    const Vec2 hit = Vec2(origin + direction * distance);
    const Rect rect = object.GetRect();
    if (distance >= shortest || !rect.Contains(hit))
      continue;
    shortest = distance;
    // The last value is the place within the rectangle: x = 25 between -50 and 50 gives 0.75.
    nearest = RayHit{&object, ray.origin + ray.direction * distance, (hit - rect.Min()) / rect.Size()};
  }
  return nearest;
}

}  // namespace engine
