#include "engine/scene/Camera.h"

#include <algorithm>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Screen.h"

namespace engine {

Camera* Camera::Main()
{
  const auto isMain = [](Camera* camera) {
    return camera->IsActive() && camera->GetObject().tag == "MainCamera";
  };
  const auto all = GetAll();
  const auto found = std::ranges::find_if(all, isMain);
  return found == all.end() ? nullptr : *found;
}

Vec2 Camera::GetScreenSize() const
{
  return m_target ? m_target->GetTexture()->GetSize() : Application::GetScreenSize();
}

Vec2 Camera::GetShownSize() const
{
  const Vec2 screen = GetScreenSize();
  return {m_size * 2 * screen.x / screen.y, m_size * 2};
}

// Leaves out the object's scale, since only m_size decides how much the camera shows.
static Matrix GetCameraToWorld(const SceneObject& object)
{
  Matrix matrix = object.GetToWorld();
  for (Vec3* const axis : {&matrix.x, &matrix.y, &matrix.z})
    *axis = *axis * (1 / std::max(axis->Length(), 1e-9f));
  return matrix;
}

Matrix Camera::GetWorldToCamera() const
{
  return GetCameraToWorld(GetObject()).Inverse();
}

Vec2 Camera::WorldToViewport(Vec3 point) const
{
  return Vec2(GetWorldToCamera() * point) / GetShownSize() + Vec2{0.5f, 0.5f};
}

Vec2 Camera::WorldToScreen(Vec3 point) const
{
  return WorldToViewport(point) * GetScreenSize();
}

Vec3 Camera::ScreenToWorld(Vec2 point) const
{
  const Matrix toWorld = GetCameraToWorld(GetObject());
  const Vec3 origin = toWorld * Vec3((point / GetScreenSize() - Vec2{0.5f, 0.5f}) * GetShownSize());
  return toWorld.z.z == 0 ? origin : origin - toWorld.z * (origin.z / toWorld.z.z);
}

void Camera::Draw()
{
  const Ref<Camera> self = this;  // a listener may destroy the camera
  const auto notify = [&](const Event<> Camera::*event) {
    if (self)
      Log::Guard("A listener of a camera has failed", [&] { (this->*event).Raise(); });
  };
  notify(&Camera::onBeforeCull);
  notify(&Camera::onBeforeDraw);
  if (self)
    screen::DrawCamera(*this);
  notify(&Camera::onAfterDraw);
}

}  // namespace engine
