#pragma once

#include <memory>
#include <optional>

#include "engine/drawing/RenderTarget.h"
#include "engine/scene/Component.h"

namespace engine {

struct Ray {
  Vec3 origin;
  Vec3 direction;
};

// Shows the part of the world before it, straight on. Screen points are in pixels of the run's logical size,
// or of the camera's target, from the lower left corner; the viewport goes from 0 to 1.
class Camera : public Component, public Listed<Camera> {
public:
  float m_size = 5;              // half the height that it shows, in units of the world
  float m_depth = 0;             // cameras draw in this order
  std::uint32_t m_layers = ~0u;  // bits of the layers that it sees
  bool m_clears = false;
  Color m_clearColor;

  static Camera* Main();  // the first active one with the tag "MainCamera"

  Vec2 WorldToScreen(Vec3 point) const;
  Vec3 ScreenToWorld(Vec2 point) const;  // in the plane of z = 0
  Vec2 WorldToViewport(Vec3 point) const;
  Ray GetRay(Vec2 screenPoint) const;
  Vec2 GetShownSize() const;  // in units of the world
  Matrix GetWorldToCamera() const;

  // Into a target instead of the screen. It is drawn in each frame, but if the camera is switched off only
  // when Draw is called.
  void SetTarget(std::shared_ptr<RenderTarget> target) { m_target = std::move(target); }
  const std::shared_ptr<RenderTarget>& GetTarget() const { return m_target; }
  void Draw();

  Event<> onBeforeCull, onBeforeDraw, onAfterDraw;

private:
  Vec2 GetScreenSize() const;

  std::shared_ptr<RenderTarget> m_target;

  REFLECT_FIELDS(Camera, m_size, m_depth, m_layers, m_clears, m_clearColor)
};

// Makes the rect of its object solid for rays.
class QuadCollider : public Component, public Listed<QuadCollider> {
  REFLECT_FIELDS(QuadCollider)
};

struct RayHit {
  Ref<SceneObject> object;
  Vec3 point;
  Vec2 uv;  // 0 to 1 over the object's rect
};
// The first solid rect in these layers that the ray meets.
std::optional<RayHit> CastRay(const Ray& ray, std::uint32_t layers = ~0u);

}  // namespace engine
