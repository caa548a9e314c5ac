#include "engine/Camera.h"

#include "engine/Application.h"
#include "engine/SceneObject.h"

namespace engine {

Camera* Camera::Main()
{
  return nullptr;
}

Vec2 Camera::GetShownSize() const
{
  const Vec2 screen = Application::GetScreenSize();
  return {m_size * 2 * screen.x / screen.y, m_size * 2};
}

Vec2 Camera::WorldToViewport(Vec3 point) const
{
  return Vec2(GetObject().GetToWorld().Inverse() * point) / GetShownSize() + Vec2{0.5f, 0.5f};
}

Vec3 Camera::ViewportToWorld(Vec2 point) const
{
  return GetObject().GetToWorld() * Vec3((point - Vec2{0.5f, 0.5f}) * GetShownSize());
}

Vec2 Camera::WorldToScreen(Vec3 point) const
{
  return WorldToViewport(point) * Application::GetScreenSize();
}

Vec3 Camera::ScreenToWorld(Vec2 point) const
{
  return ViewportToWorld(point / Application::GetScreenSize());
}

Ray Camera::GetRay(Vec2 screenPoint) const
{
  return {ScreenToWorld(screenPoint), GetObject().GetToWorld().Turn({0, 0, 1})};
}

void Camera::Draw() {}

std::optional<RayHit> CastRay(const Ray&, std::uint32_t)
{
  return {};
}

}  // namespace engine
