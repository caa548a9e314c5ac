#include "paint/APSceneCamera.h"

#include <cmath>

#include "engine/drawing/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Screen.h"
#include "paint/APScene.h"

namespace vessa {

void APSceneCamera::OnCreated()
{
  m_camera = &GetObject().Add<Camera>([](Camera& camera) {
    camera.m_layers = 1u << kAPLayer;
    camera.m_clears = true;
    camera.m_clearColor = {0, 0, 0, 0};
  });
  m_camera->SetEnabled(false);
  Subscribe(m_camera->onBeforeCull, &APSceneCamera::FollowScreen);
}

void APSceneCamera::StartRendering(std::shared_ptr<Material> picture)
{
  if (m_picture != picture)
    StopRendering();
  m_picture = std::move(picture);
  m_camera->SetEnabled(true);
}

void APSceneCamera::StopRendering()
{
  if (m_picture) {
    m_picture->SetKeyword("PIC_USE_ANIMATION_PIC", false);
    m_picture->SetTexture("_APSceneRT", nullptr);
  }
  m_picture = nullptr;
  m_screenTarget = nullptr;
  m_camera->SetEnabled(false);
}

void APSceneCamera::TakeTarget(std::shared_ptr<RenderTarget>& target, Vec2Int size)
{
  if (!target || target->GetWidth() != size.x || target->GetHeight() != size.y)
    target = RenderTarget::Make(size.x, size.y);
  m_camera->SetTarget(target);
}

// Passes the camera's texture to the picture's shader, with the part of it that the picture covers.
static void Show(Material& picture, const Camera& camera, const SceneObject& root, Vec2 rendererSize)
{
  const Vec2 min = camera.WorldToViewport(root.GetToWorld() * Vec3(-rendererSize / 2)),
             max = camera.WorldToViewport(root.GetToWorld() * Vec3(rendererSize / 2));
  picture.SetKeyword("PIC_USE_ANIMATION_PIC", true);
  picture.SetTexture("_APSceneRT", camera.GetTarget()->GetTexture(), max - min, min);
}

void APSceneCamera::FollowScreen()
{
  const Camera* const main = Camera::Main();
  if (!main || !m_picture)
    return;
  const Rect area = screen::GetArea(screen::GetPixels());
  TakeTarget(m_screenTarget, {int(std::lround(area.width)), int(std::lround(area.height))});
  m_camera->m_size = main->m_size;
  GetObject().SetWorldPosition(main->GetObject().GetWorldPosition());
  Show(*m_picture, *m_camera, *GetObject().GetParent(), m_rendererSize);
}

std::shared_ptr<Texture> APSceneCamera::RenderWhole(Vec2Int size)
{
  const SceneObject& root = *GetObject().GetParent();
  TakeTarget(m_wholeTarget, size);
  m_camera->m_size = m_rendererSize.y / 2 * root.GetToWorld().y.Length();
  GetObject().SetWorldPosition(root.GetWorldPosition());
  screen::DrawCamera(*m_camera);
  m_camera->SetTarget(m_screenTarget);
  return m_wholeTarget->GetTexture();
}

}  // namespace vessa
