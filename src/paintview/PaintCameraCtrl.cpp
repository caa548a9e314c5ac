#include "paintview/PaintCameraCtrl.h"

#include "engine/app/Application.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

void PaintCameraCtrl::AdaptScreen()
{
  Camera* const camera = GetObject().Get<Camera>();
  if (!camera)
    return;
  const Vec2 screen = Application::GetScreenSize();
  const float design = designWidth / designHeight, aspect = screen.x / screen.y;
  if (design > aspect)
    camera->m_size *= design / aspect;
}

}  // namespace vessa
