#pragma once

#include "activities/easter/EasterEggCollider.h"
#include "activities/easter/EggDecorations.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"

namespace vessa {

class MySliderScrollRect;

// A sticker of the egg game. Each sticker exists once: in its cell of the slider, under a finger, or on the
// egg. This class handles touches, and MySliderScrollRect decides where the sticker goes.
class MySliderScrollRectItem : public Component,
                               public TakesPointerDown,
                               public TakesPointerClick,
                               public TakesDrag {
public:
  static constexpr float cellWidth = 170;

  void Init(MySliderScrollRect& facade, int id, const EggSticker& sticker);
  int GetId() const { return m_id; }

  enum class Place : std::int32_t { Slider, Finger, Egg };
  Place GetPlace() const { return m_place; }
  // Makes the sticker a child of "parent" without moving it on the screen, then animates it to its new
  // position and scale. With 0 seconds it moves at once. For Place::Finger only the scale is animated.
  void MoveTo(Place place, SceneObject& parent, Vec2 position, float scale, float seconds);
  void SetLight(Color color) { m_picture->SetColor(color); }
  Vec2 GetPositionIn(const SceneObject& object) const;
  float GetScaleInCell() const;
  int GetTouchId() const { return m_touchId; }
  bool IsHeld() const { return m_place == Place::Finger && m_isTouched; }
  void LetGo() { m_isTouched = false; }  // Ends a drag. MySliderScrollRect must place the sticker afterwards.

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnDisabled() override;

private:
  bool IsMine(const PointerEvent& event) const { return m_isTouched && event.touchId == m_touchId; }
  // Converts a screen position to coordinates of MySliderScrollRect::GetHand().
  Vec2 FindFinger(Vec2 screenPoint) const;

  Ref<MySliderScrollRect> m_facade;
  int m_id = 0;
  EggSticker m_sticker;
  Place m_place{};
  bool m_isTouched = false;
  int m_touchId = 0;
  Vec2 m_grip;  // vector from the finger to the sticker's centre
  Sequence m_move;
  Ref<Image> m_picture;
  Ref<EasterEggCollider> m_collider;

  REFLECT_FIELDS(MySliderScrollRectItem, m_picture, m_collider)
};

}  // namespace vessa
