#pragma once

#include "engine/PointerEvent.h"

namespace engine {

// Moves its content under the finger, lets it glide and pulls it back from beyond its edges. A touch that
// stops a moving area clicks nothing below it. Subclasses can replace each step.
class ScrollArea : public Component, public TakesPointerDown, public TakesDrag {
public:
  void OnPointerDown(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnLateFrame() override;
  void OnDisabled() override;
  virtual void OnWheel(Vec2 notches);

  SceneObject& GetContent() const { return *m_content; }
  SceneObject& GetViewport() const { return m_viewport ? *m_viewport : GetObject(); }
  virtual void SetContentPosition(Vec2 position);
  Vec2 GetContentPosition() const;

  // 0 to 1 from the left and from the bottom.
  Vec2 GetNormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position);

  Vec2 GetVelocity() const { return m_velocity; }  // canvas units a second
  void SetVelocity(Vec2 velocity) { m_velocity = velocity; }
  void StopMovement() { m_velocity = {}; }
  bool IsDragged() const { return m_dragging; }

  bool m_horizontal = false;
  bool m_vertical = true;
  bool m_elastic = true;  // false: it stops hard at its edges
  bool m_inertia = true;
  float m_elasticity = 0.1f;
  float m_deceleration = 0.135f;  // what is left of the speed after a second
  float m_wheelStep = 120;

  Event<Vec2> onMoved;  // the normalised position

protected:
  // How far the content, moved by this, would lie beyond its edges.
  Vec2 GetOvershoot(Vec2 movement) const;

  Ref<SceneObject> m_content;
  Maybe<SceneObject> m_viewport;
  Vec2 m_velocity;
  bool m_dragging = false;
  int m_touchId = 0;
  Vec2 m_dragStart;  // on the viewport
  Vec2 m_contentAtStart;
  Vec2 m_lastPosition;

  REFLECT_FIELDS(ScrollArea, m_content, m_viewport, m_horizontal, m_vertical, m_elastic, m_inertia,
                 m_elasticity, m_deceleration, m_wheelStep)
};

}  // namespace engine
