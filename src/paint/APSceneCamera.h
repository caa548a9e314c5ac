#pragma once

#include <memory>

#include "engine/scene/Camera.h"
#include "framework/Engine.h"

namespace vessa {

// Draws the scene of a living picture into a target, from which the shader "picture" takes it. The camera
// follows that of the screen, so that the scene is as sharp as the screen wherever it is seen.
class APSceneCamera : public Component {
public:
  void OnCreated() override;

  // Draws in each frame for this picture, until another one comes, or none.
  void StartRendering(std::shared_ptr<Material> picture);
  void StopRendering();
  // The whole picture at once, in so many pixels. The next call draws over it.
  std::shared_ptr<Texture> RenderWhole(Vec2Int size);

  void SetRendererSize(Vec2 size) { m_rendererSize = size; }  // of the picture, on the object above

private:
  void FollowScreen();
  void TakeTarget(std::shared_ptr<RenderTarget>& target, Vec2Int size);

  Ref<Camera> m_camera;
  std::shared_ptr<Material> m_picture;
  std::shared_ptr<RenderTarget> m_screenTarget, m_wholeTarget;
  Vec2 m_rendererSize{10, 10};

  REFLECT_FIELDS(APSceneCamera)
};

}  // namespace vessa
