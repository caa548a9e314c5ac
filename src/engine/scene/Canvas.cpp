#include "engine/scene/Canvas.h"

#include "engine/app/Application.h"
#include "engine/scene/InPlane.h"
#include "engine/scene/Layout.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Canvas::SetCamera(Camera* camera)
{
  m_camera = camera;
  FitToScreen();
}

Vec2 Canvas::WorldToScreen(Vec3 point) const
{
  return m_camera ? m_camera->WorldToScreen(point) : Vec2(point);
}

Vec2 Canvas::ScreenToLocal(Vec2 screenPoint, const SceneObject& object) const
{
  const Vec2 world = m_camera ? Vec2(m_camera->ScreenToWorld(screenPoint)) : screenPoint;
  return FindInPlane(object.GetToWorld(), world);
}

void Canvas::FitToScreen()
{
  SceneObject& object = GetObject();
  if (object.GetParent() && object.GetParent()->GetAbove<Canvas>())
    return;
  Vec2 pixels = Application::GetScreenSize();
  Vec2 world = pixels;
  Vec3 center = world / 2;
  if (m_camera) {
    if (const auto& target = m_camera->GetTarget())
      pixels = {float(target->GetWidth()), float(target->GetHeight())};
    world = {m_camera->m_size * 2 * pixels.x / pixels.y, m_camera->m_size * 2};
    center = m_camera->GetObject().GetWorldPosition();
    center.z = object.GetWorldPosition().z;
  }
  Vec2 size = m_referenceSize;  // one side gets longer if the screen has another aspect ratio
  if (pixels.x * size.y > pixels.y * size.x)
    size.x = pixels.x * size.y / pixels.y;
  else
    size.y = pixels.y * size.x / pixels.x;
  const float scale = world.x / size.x;
  Place place = object.GetPlace();
  place.anchorMin = place.anchorMax = place.pivot = {0.5f, 0.5f};
  place.size = size;
  place.scale = {scale, scale, scale};
  object.SetPlace(place);
  object.SetWorldPosition(center);
}

void Canvas::SolveLayout(SceneObject& object)
{
  for (Layout* layout : object.GetAllBelow<Layout>())
    layout->MarkChanged();
  Layout::SolveWaiting();
}

}  // namespace engine
