#pragma once

#include <array>

#include "engine/input/PointerEvent.h"

namespace engine {

// Scrolls its content with the finger or mouse wheel, lets it glide and pulls it back from beyond its edges.
// A touch that stops fast content doesn't click anything. Only one mover, such as a finger or an animation,
// controls the content at a time. A new mover ends the previous one.
class ScrollArea : public Component, public TakesDrag {
public:
  // What moves the content. Glide includes the way back from beyond an edge.
  enum class Mover : std::uint8_t { None, Finger, Glide, Wheel, Animation };
  Mover GetMover() const { return m_mover; }
  bool IsDragged() const { return m_mover == Mover::Finger; }
  bool IsAnimated() const { return m_mover == Mover::Animation; }
  // "done" is called when the content has arrived, but not if the animation was interrupted.
  void AnimateTo(Vec2 position, float seconds, Ease ease = Ease::OutQuad, std::function<void()> done = {});
  void FinishAnimation();  // moves the content to the animation's goal at once
  // Stops the content, unless a finger drags it. A drag continues even if other code moves the content.
  void StopMovement();

  void OnPossibleDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnLateFrame() override;
  void OnDisabled() override;
  virtual void OnWheel(Vec2 notches);  // an area that only scrolls sideways uses vertical notches, too

  SceneObject& GetContent() const { return *m_content; }
  void SetContent(SceneObject& content) { m_content = &content; }
  SceneObject& GetViewport() const { return m_viewport ? *m_viewport : GetObject(); }
  virtual void SetContentPosition(Vec2 position);  // moves only along enabled axes
  Vec2 GetContentPosition() const { return m_content->GetPosition(); }
  // Corrects the position after the content has grown above its visible part, so that this part stays in
  // place.
  virtual void ShiftContent(Vec2 by) { m_content->SetPosition(GetContentPosition() + by); }
  bool CanMove() const;  // whether the content is larger than the viewport along an enabled axis

  // Returns 0 if the content shows its left or bottom end, 1 at the other end. Values outside this range mean
  // that the content lies beyond an edge.
  Vec2 GetNormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position) { SetContentPosition(GetPositionAt(position)); }
  Vec2 GetPositionAt(Vec2 normalized) const;

  Vec2 GetVelocity() const { return m_velocity; }  // speed of the content in canvas units per second
  void SetVelocity(Vec2 velocity) { Change(Mover::Glide, velocity); }

  bool m_horizontal = false;
  bool m_vertical = true;
  bool m_elastic = true;  // whether the content can be dragged beyond its edges and springs back
  bool m_inertia = true;
  float m_elasticity = 0.1f;      // roughly the seconds in which content returns from beyond an edge
  float m_deceleration = 0.135f;  // share of the speed that is left after a second
  float m_wheelStep = 120;

  // Raised late in each frame in which the content has moved, with GetNormalizedPosition().
  Event<Vec2> onMoved;

protected:
  // Called when a finger, the wheel, gliding or an animation has stopped moving the content. GetMover()
  // already returns what moves the content next, or None.
  virtual void OnMoverEnded(Mover mover) { (void)mover; }
  bool HasMover() const;  // also true if a mover has ended in this frame
  // Returns how far the content would lie beyond its edges after this movement.
  Vec2 GetOvershoot(Vec2 movement = {}) const;

  Ref<SceneObject> m_content;
  Maybe<SceneObject> m_viewport;

private:
  // Allowed positions of the content along one axis.
  struct Range {
    float low = 0, high = 0;
    float Overshoot(float position) const { return position - std::clamp(position, low, high); }
  };
  void Change(Mover next, Vec2 velocity = {});
  std::array<Range, 2> GetRanges() const;
  Vec2 ToLocal(Vec2 screenPoint) const;
  void NotePointer(double time, Vec2 position);
  Vec2 MeasureVelocity() const;
  bool Glide(float seconds);  // returns false when the content has come to rest

  struct Note {
    double time = 0;
    Vec2 position;
  };
  Mover m_mover = Mover::None;
  std::int64_t m_lastFrame = -1;  // number of the frame in which the last mover ended
  Vec2 m_velocity;
  Vec2 m_wheelRest;  // distance that the wheel has yet to move the content
  Sequence m_animation;
  int m_touchId = 0;
  Vec2 m_dragStart;              // where the finger started the drag, in the viewport's coordinates
  bool m_follows = false;        // whether the finger has moved since the start of the drag
  Vec2 m_contentAtStart;         // position of the content at the start of the drag, as if it had no edges
  Vec2 m_contentUnderFinger;     // position of the content after the last movement of the finger
  std::array<Note, 16> m_notes;  // last positions of the finger; the latest is at m_noteCount - 1
  int m_noteCount = 0;
  Vec2 m_lastPosition;

  REFLECT_FIELDS(ScrollArea, m_content, m_viewport, m_horizontal, m_vertical, m_elastic, m_inertia,
                 m_elasticity, m_deceleration, m_wheelStep)
};

}  // namespace engine
