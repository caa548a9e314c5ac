#include "engine/Canvas.h"

#include "engine/SceneObject.h"

namespace engine {

void Canvas::SetOrder(int order)
{
  m_order = order;
}

Vec2 Canvas::WorldToScreen(Vec3 point) const
{
  return m_camera ? m_camera->WorldToScreen(point) : Vec2(point);
}

Vec2 Canvas::ScreenToLocal(Vec2 screenPoint, const SceneObject& object) const
{
  const Vec3 world = m_camera ? m_camera->ScreenToWorld(screenPoint) : Vec3(screenPoint);
  return Vec2(object.GetToWorld().Inverse() * world);
}

void Canvas::SolveLayout(SceneObject& object)
{
  (void)object;
}

}  // namespace engine
