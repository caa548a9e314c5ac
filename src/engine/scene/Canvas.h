#pragma once

#include "engine/scene/Camera.h"

namespace engine {

// Draws the graphics of its object and everything below as one layer of the screen. Canvases below it are
// separate layers. All canvases, meshes and particles are sorted by their order; equal ones keep the order of
// the tree. A canvas outside of other canvases fills the screen: it has the reference size, with one side
// longer if the screen has another aspect ratio.
class Canvas : public Component {
public:
  void OnEnabled() override { FitToScreen(); }

  void SetOrder(int order) { m_order = order; }
  int GetOrder() const { return m_order; }
  // Fills the view of this camera with the canvas; the camera may have a target of its own. With null, the
  // canvas covers the screen, and world units are logical pixels.
  void SetCamera(Camera* camera);
  Camera* GetCamera() const { return m_camera.Get(); }

  // Returns the point in the object's plane that is visible at this place on the screen, even if the object
  // is rotated.
  Vec2 ScreenToLocal(Vec2 screenPoint, const SceneObject& object) const;
  Vec2 WorldToScreen(Vec3 point) const;

  // Calculates all layouts below this object again, at once. Not needed before reading positions, which are
  // always up to date.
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
