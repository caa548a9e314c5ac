#pragma once

#include <memory>

#include "engine/scene/Camera.h"
#include "framework/Engine.h"

namespace vessa {

// Draws the scene of an animated picture into a texture that the shader "picture" reads. Follows position and
// zoom of the main camera, so that the scene is as sharp as the screen.
class APSceneCamera : public Component {
public:
  void OnCreated() override;

  // Draws the scene in each frame for the picture with this material, until StopRendering() or the next call.
  void StartRendering(std::shared_ptr<Material> picture);
  void StopRendering();
  // Draws the whole scene at the given size in pixels. The next call overwrites the returned texture.
  std::shared_ptr<Texture> RenderWhole(Vec2Int size);

  // size of the picture in units of the parent object
  void SetRendererSize(Vec2 size) { m_rendererSize = size; }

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
