#pragma once

#include <array>

#include "engine/PointerEvent.h"

namespace engine {

// Moves its content under the finger, lets it glide and pulls it back from beyond its edges. A touch that
// stops a moving area clicks nothing below it. Subclasses can replace each step.
class ScrollArea : public Component, public TakesDrag {
public:
  void OnPossibleDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnLateFrame() override;
  void OnDisabled() override;
  virtual void OnWheel(Vec2 notches);  // sideways too, where it only moves so

  SceneObject& GetContent() const { return *m_content; }
  void SetContent(SceneObject& content) { m_content = &content; }
  SceneObject& GetViewport() const { return m_viewport ? *m_viewport : GetObject(); }
  virtual void SetContentPosition(Vec2 position);  // along enabled axes only
  Vec2 GetContentPosition() const { return m_content->GetPosition(); }
  // Moves it at once, and leaves drag and speed as they are: for content that grows above what is seen.
  virtual void ShiftContent(Vec2 by);
  bool CanMove() const;  // the content is larger than the viewport

  // 0 to 1 from the left and from the bottom; beyond that where the content lies beyond its edges.
  Vec2 GetNormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position);

  Vec2 GetVelocity() const { return m_velocity; }  // canvas units a second
  void SetVelocity(Vec2 velocity) { m_velocity = velocity; }
  void StopMovement();
  bool IsDragged() const { return m_dragging; }

  bool m_horizontal = false;
  bool m_vertical = true;
  bool m_elastic = true;  // false: it stops hard at its edges
  bool m_inertia = true;
  float m_elasticity = 0.1f;      // about the seconds that it takes to come back from beyond an edge
  float m_deceleration = 0.135f;  // what is left of the speed after a second
  float m_wheelStep = 120;

  Event<Vec2> onMoved;  // the normalised position, late in each frame in which it has changed

protected:
  // How far the content, moved by this, would lie beyond its edges.
  Vec2 GetOvershoot(Vec2 movement = {}) const;

  Ref<SceneObject> m_content;
  Maybe<SceneObject> m_viewport;

private:
  // Where the content can be moved to, along one axis.
  struct Range {
    float low = 0, high = 0;
    float Overshoot(float position) const { return position - std::clamp(position, low, high); }
  };
  std::array<Range, 2> GetRanges() const;
  Vec2 ToLocal(Vec2 screenPoint) const;
  void NotePointer(double time, Vec2 position);
  Vec2 MeasureVelocity() const;
  void Glide(float seconds);

  struct Note {
    double time = 0;
    Vec2 position;
  };
  Vec2 m_velocity;
  Vec2 m_wheelRest;  // what the wheel has yet to move
  bool m_dragging = false;
  int m_touchId = 0;
  Vec2 m_dragStart;              // of the finger, on the viewport
  Vec2 m_contentAtStart;         // where it would be without any edges
  std::array<Note, 16> m_notes;  // of the finger's way, the latest at m_noteCount - 1
  int m_noteCount = 0;
  Vec2 m_lastPosition;

  REFLECT_FIELDS(ScrollArea, m_content, m_viewport, m_horizontal, m_vertical, m_elastic, m_inertia,
                 m_elasticity, m_deceleration, m_wheelStep)
};

}  // namespace engine
