#pragma once

#include <memory>

#include "engine/drawing/RenderTarget.h"
#include "engine/scene/Component.h"

namespace engine {

// Shows a part of the world without perspective. Screen points are in logical pixels, or in pixels of the
// camera's target, from the lower left corner. The viewport goes from 0 to 1.
class Camera : public Component, public Listed<Camera> {
public:
  float m_size = 5;              // half the height of the visible area, in world units
  float m_depth = 0;             // cameras with a lower depth draw first
  std::uint32_t m_layers = ~0u;  // bit mask of the layers that the camera shows
  bool m_clears = false;
  Color m_clearColor;

  static Camera* Main();  // first active camera with the tag "MainCamera", or null

  Vec2 WorldToScreen(Vec3 point) const;
  // Returns the point of the plane z = 0 that is visible at this screen point.
  Vec3 ScreenToWorld(Vec2 point) const;
  Vec2 WorldToViewport(Vec3 point) const;
  Vec2 GetShownSize() const;  // size of the visible area, in world units
  Matrix GetWorldToCamera() const;

  // Draws into this target instead of the screen. An active camera does so in each frame, a disabled one only
  // when Draw() is called.
  void SetTarget(std::shared_ptr<RenderTarget> target) { m_target = std::move(target); }
  const std::shared_ptr<RenderTarget>& GetTarget() const { return m_target; }
  void Draw();

  Event<> onBeforeCull, onBeforeDraw, onAfterDraw;

private:
  Vec2 GetScreenSize() const;

  std::shared_ptr<RenderTarget> m_target;

  REFLECT_FIELDS(Camera, m_size, m_depth, m_layers, m_clears, m_clearColor)
};

}  // namespace engine
