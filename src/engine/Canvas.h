#pragma once

#include "engine/Camera.h"

namespace engine {

// Draws the graphics of its object and below as one layer of the screen. Canvases below it are layers of
// their own, sorted among all canvases, meshes and particles by their order; equal ones keep the order of the
// tree. The topmost canvas has the logical size of the run: 1080 x 1920 matched by width or height.
class Canvas : public Component {
public:
  void SetOrder(int order);
  int GetOrder() const { return m_order; }
  // Null: the screen itself. Otherwise the camera that sees it, also one with a target of its own.
  void SetCamera(Camera* camera) { m_camera = camera; }
  Camera* GetCamera() const { return m_camera.Get(); }

  Vec2 ScreenToLocal(Vec2 screenPoint, const SceneObject& object) const;
  Vec2 WorldToScreen(Vec3 point) const;

  // Solves all waiting layouts below this object at once. Rects that somebody asks for are solved anyway.
  static void SolveLayout(SceneObject& object);

private:
  int m_order = 0;
  Maybe<Camera> m_camera;

  REFLECT_FIELDS(Canvas, m_order, m_camera)
};

}  // namespace engine
