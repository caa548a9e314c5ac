#pragma once

#include <array>

#include "engine/input/PointerEvent.h"

namespace engine {

// Moves its content under the finger, lets it glide and pulls it back from beyond its edges. A touch that
// stops a moving area clicks nothing below it. Subclasses can replace each step.
//
// One mover has the content at a time: whoever begins ends the one before.
class ScrollArea : public Component, public TakesDrag {
public:
  // A glide is also the way back from beyond an edge.
  enum class Mover : std::uint8_t { None, Finger, Glide, Wheel, Animation };
  Mover GetMover() const { return m_mover; }
  bool IsDragged() const { return m_mover == Mover::Finger; }
  bool IsAnimated() const { return m_mover == Mover::Animation; }
  // Calls back when the content has arrived, not when another mover has taken it.
  void AnimateTo(Vec2 position, float seconds, Ease ease = Ease::OutQuad, std::function<void()> done = {});
  void FinishAnimation();  // puts the content there at once
  // Ends what moves the content by itself. A finger keeps hold of it, also where it is put elsewhere
  // meanwhile.
  void StopMovement();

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
  // As if it had always been there: for content that grows above what is seen.
  virtual void ShiftContent(Vec2 by) { m_content->SetPosition(GetContentPosition() + by); }
  bool CanMove() const;  // the content is larger than the viewport

  // 0 to 1 from the left and from the bottom; beyond that where the content lies beyond its edges.
  Vec2 GetNormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position) { SetContentPosition(GetPositionAt(position)); }
  Vec2 GetPositionAt(Vec2 normalized) const;

  Vec2 GetVelocity() const { return m_velocity; }  // canvas units a second
  void SetVelocity(Vec2 velocity) { Change(Mover::Glide, velocity); }

  bool m_horizontal = false;
  bool m_vertical = true;
  bool m_elastic = true;  // false: it stops hard at its edges
  bool m_inertia = true;
  float m_elasticity = 0.1f;      // about the seconds that it takes to come back from beyond an edge
  float m_deceleration = 0.135f;  // what is left of the speed after a second
  float m_wheelStep = 120;

  Event<Vec2> onMoved;  // the normalised position, late in each frame in which it has changed

protected:
  // The hook at the end of each, when the next one has begun already.
  virtual void OnMoverEnded(Mover mover) { (void)mover; }
  bool HasMover() const;  // or had one in this frame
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
  void Change(Mover next, Vec2 velocity = {});
  std::array<Range, 2> GetRanges() const;
  Vec2 ToLocal(Vec2 screenPoint) const;
  void NotePointer(double time, Vec2 position);
  Vec2 MeasureVelocity() const;
  bool Glide(float seconds);  // false: it has come to rest

  struct Note {
    double time = 0;
    Vec2 position;
  };
  Mover m_mover = Mover::None;
  std::int64_t m_lastFrame = -1;  // in which there was one
  Vec2 m_velocity;
  Vec2 m_wheelRest;  // what the wheel has yet to move
  Sequence m_animation;
  int m_touchId = 0;
  Vec2 m_dragStart;              // of the finger, on the viewport
  bool m_follows = false;        // from the finger's first movement on
  Vec2 m_contentAtStart;         // where it would be without any edges
  Vec2 m_contentUnderFinger;     // where the finger has left it
  std::array<Note, 16> m_notes;  // of the finger's way, the latest at m_noteCount - 1
  int m_noteCount = 0;
  Vec2 m_lastPosition;

  REFLECT_FIELDS(ScrollArea, m_content, m_viewport, m_horizontal, m_vertical, m_elastic, m_inertia,
                 m_elasticity, m_deceleration, m_wheelStep)
};

}  // namespace engine
