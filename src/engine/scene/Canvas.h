#pragma once

#include "engine/scene/Camera.h"

namespace engine {

// Draws the graphics of its object and below as one layer of the screen. Canvases below it are layers of
// their own, sorted among all canvases, meshes and particles by their order; equal ones keep the order of the
// tree. The topmost canvas fills the screen; it has its reference size, wider or higher where the screen is.
class Canvas : public Component {
public:
  void OnEnabled() override { FitToScreen(); }

  void SetOrder(int order) { m_order = order; }
  int GetOrder() const { return m_order; }
  // Null: the screen itself. The world is then measured in pixels of the screen. Otherwise the camera that
  // sees the canvas, which fills its view; also one with a target of its own.
  void SetCamera(Camera* camera);
  Camera* GetCamera() const { return m_camera.Get(); }

  // On the plane of the object, also where it is turned.
  Vec2 ScreenToLocal(Vec2 screenPoint, const SceneObject& object) const;
  Vec2 WorldToScreen(Vec3 point) const;

  // Places everything below this object anew, at once. Rects that somebody asks for are up to date anyway.
  static void SolveLayout(SceneObject& object);

private:
  friend class DrawnScene;
  void FitToScreen();

  int m_order = 0;
  Maybe<Camera> m_camera;
  Vec2 m_referenceSize{1080, 1920};

  REFLECT_FIELDS(Canvas, m_order, m_camera, m_referenceSize)
};

}  // namespace engine
