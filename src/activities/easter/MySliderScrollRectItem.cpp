#include "activities/easter/MySliderScrollRectItem.h"

#include <algorithm>

#include "activities/easter/MySliderScrollRect.h"
#include "engine/scene/Canvas.h"

namespace vessa {

static constexpr float widthInCell = 140;

void MySliderScrollRectItem::Init(MySliderScrollRect& facade, int id, const EggSticker& sticker)
{
  m_facade = &facade;
  m_id = id;
  m_sticker = sticker;
  m_picture->SetSprite(sticker.sprite);
  m_picture->GetObject().SetSize(sticker.size);
  // In the slider the touch area fills the whole cell, so that small stickers are easy to touch.
  const float side = cellWidth / GetScaleInCell();
  GetObject().SetSize({side, side});
}

float MySliderScrollRectItem::GetScaleInCell() const
{
  return widthInCell / std::max(m_sticker.size.x, m_sticker.size.y);
}

static float GetWorldScale(const SceneObject& object)
{
  const Vec3 side = object.GetToWorld().x;
  return Vec2(side).Length();
}

Vec2 MySliderScrollRectItem::GetPositionIn(const SceneObject& object) const
{
  return Vec2(object.GetToWorld().Inverse() * GetObject().GetWorldPosition());
}

void MySliderScrollRectItem::MoveTo(Place place, SceneObject& parent, Vec2 position, float scale,
                                    float seconds)
{
  SceneObject& object = GetObject();
  if (m_place == place && object.GetParent() == &parent && object.GetPosition() == position &&
      object.GetScale().x == scale && !m_move.IsActive())
    return;
  m_move.Kill();
  m_place = place;
  m_collider->SetOutline(m_sticker.outline);
  const auto rest = [this] {
    if (m_place == Place::Slider)
      m_collider->SetOutline({});  // In the slider, touches hit the whole cell.
  };
  if (object.GetParent() != &parent) {
    const float shown = GetWorldScale(object);
    object.SetParent(parent, true);
    object.SetScale(shown / GetWorldScale(parent));
  }
  if (seconds <= 0) {
    object.SetPosition(position);
    object.SetScale(scale);
    return rest();
  }
  m_move = Tween();
  m_move.Append(ScaleTo(object, scale, seconds)).SetEase(Ease::OutCubic);
  m_move.OnComplete(rest);
  if (place != Place::Finger)
    m_move.Join(engine::MoveTo(object, position, seconds));
  else
    object.SetPosition(position);
}

Vec2 MySliderScrollRectItem::FindFinger(Vec2 screenPoint) const
{
  return GetObject().GetAbove<Canvas>()->ScreenToLocal(screenPoint, m_facade->GetHand());
}

// Remembers the distance between finger and sticker. The sticker may still be moving, so the distance at the
// time of the touch counts. A sticker on the egg also moves in front of the other stickers.
void MySliderScrollRectItem::OnPointerDown(PointerEvent& event)
{
  if (!m_isTouched) {
    m_touchId = event.touchId;
    m_grip = GetPositionIn(m_facade->GetHand()) - FindFinger(event.pressPosition);
  }
  if (m_place == Place::Egg)
    m_facade->PutTop(*this);
}

void MySliderScrollRectItem::OnPointerClick(PointerEvent&)
{
  if (m_place == Place::Slider)
    m_facade->OnTouchInCell(*this);
}

// A drag that starts in the slider scrolls the slider, until the sticker is lifted out of it.
void MySliderScrollRectItem::OnBeginDrag(PointerEvent& event)
{
  if (m_isTouched || event.touchId != m_touchId)
    return;  // Another finger is dragging the sticker, or has touched it since.
  m_isTouched = true;
  if (m_place == Place::Slider)
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnBeginDrag);
  else
    m_facade->Hold(*this, FindFinger(event.position) + m_grip);
}

void MySliderScrollRectItem::OnDrag(PointerEvent& event)
{
  if (!IsMine(event))
    return;
  const Vec2 position = FindFinger(event.position) + m_grip;
  if (m_place == Place::Finger)
    return m_facade->Carry(*this, position);
  const bool isFree = m_facade->IsFree(*this);
  if (isFree && !m_facade->IsOverSlider(position)) {
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnEndDrag);
    return m_facade->Hold(*this, position);
  }
  if (isFree)  // The sticker moves up with the finger, while the slider scrolls sideways.
    GetObject().SetPosition({0, std::max(0.0f, position.y - m_grip.y - FindFinger(event.pressPosition).y)});
  PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnDrag);
}

void MySliderScrollRectItem::OnEndDrag(PointerEvent& event)
{
  if (!IsMine(event))
    return;
  m_isTouched = false;
  if (m_place == Place::Finger)
    return m_facade->Drop(*this, event.cancelled);
  MoveTo(Place::Slider, *GetObject().GetParent(), {}, GetScaleInCell(), 0.2f);
  PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnEndDrag);
}

// Ends a drag when the tab or the window is closed.
void MySliderScrollRectItem::OnDisabled()
{
  LetGo();
  if (m_facade && m_place == Place::Slider)
    MoveTo(Place::Slider, *GetObject().GetParent(), {}, GetScaleInCell(), 0);
}

}  // namespace vessa
