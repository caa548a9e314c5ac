#include "engine/input/Pointers.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Canvas.h"

namespace engine {

// One finger or the mouse, with the objects that receive its events.
struct Pointers::Pointer {
  const Pointers& all;
  PointerEvent event;
  Ref<SceneObject> clicked;  // object that a click would go to
  Vec2 clickedPlace;         // screen position of "clicked" at the press
  // All objects under the finger at the press; only compared, never dereferenced.
  std::vector<SceneObject*> atPress;
  Ref<SceneObject> hovered;
  bool isDragging = false;

  void Press(const Touch& touch);
  void Move(Vec2 position);
  void Lift(bool cancelled);
  void Hover(bool isOver);

private:
  bool IsStillOn(const Ref<SceneObject>& button) const;
  template <class Hook>
  void Send(const Ref<SceneObject>& object, void (Hook::*method)(PointerEvent&));
  void MoveTo(Vec2 position);
  void BeginDrag();
  void Release();
};

// Calls the object's components. An exception ends only this event, not the touch.
template <class Hook>
void Pointers::Pointer::Send(const Ref<SceneObject>& object, void (Hook::*method)(PointerEvent&))
{
  if (object)
    Log::Guard("Error while '" + object->name + "' handled a touch", [&] { SendTo(*object, event, method); });
}

void Pointers::Pointer::MoveTo(Vec2 position)
{
  event.delta = position - event.position;
  event.position = position;
  event.touched = Input::FindTouched(position);
}

void Pointers::Pointer::Hover(bool isOver)
{
  const Ref<SceneObject> now = isOver ? FindTaker<TakesPointerHover>(event.touched.Get()) : nullptr;
  if (now == hovered)
    return;
  Send(std::exchange(hovered, now), &TakesPointerHover::OnPointerExit);
  Send(now, &TakesPointerHover::OnPointerEnter);
}

static Vec2 FindPlace(const SceneObject& object)
{
  const Vec3 place = object.GetWorldPosition();
  const Canvas* const canvas = object.GetAbove<Canvas>();
  return canvas ? canvas->WorldToScreen(place) : Vec2(place);
}

void Pointers::Pointer::Press(const Touch& touch)
{
  event = {
      .touchId = touch.id, .kind = touch.kind, .position = touch.position, .pressPosition = touch.position};
  isDragging = false;
  MoveTo(touch.position);
  SceneObject* const touched = event.touched.Get();
  if (const Canvas* canvas = touched ? touched->GetAbove<Canvas>() : nullptr)
    event.camera = canvas->GetCamera();
  event.dragged = FindTaker<TakesDrag>(touched);
  event.pressed = FindTaker<TakesPointerDown>(touched);
  if (!event.pressed)
    event.pressed = FindTaker<TakesPointerUp>(touched);
  clicked = FindTaker<TakesPointerClick>(touched);
  clickedPlace = clicked ? FindPlace(*clicked) : Vec2();
  atPress = clicked ? Input::FindAllTouched(touch.position) : std::vector<SceneObject*>();
  Hover(true);
  for (Ref<SceneObject> taker = event.dragged; taker;) {
    // The next parent is found first, since the call may remove the object.
    const Ref<SceneObject> above = FindTaker<TakesDrag>(taker->GetParent());
    Send(std::exchange(taker, above), &TakesDrag::OnPossibleDrag);
  }
  Send(event.pressed, &TakesPointerDown::OnPointerDown);
}

void Pointers::Pointer::Move(Vec2 position)
{
  if (position == event.position)
    return;
  MoveTo(position);
  Hover(true);
  if (!isDragging && event.dragged && (event.position - event.pressPosition).Length() > dragThreshold)
    BeginDrag();
  if (isDragging)
    Send(event.dragged, &TakesDrag::OnDrag);
}

// Begins a drag, unless another finger is already dragging the same object.
void Pointers::Pointer::BeginDrag()
{
  event.clicks = false;
  if (event.pressed != event.dragged)
    Release();
  isDragging = std::ranges::none_of(all.m_pointers, [this](const auto& other) {
    return other->isDragging && other->event.dragged == event.dragged;
  });
  if (isDragging)
    Send(event.dragged, &TakesDrag::OnBeginDrag);
  else
    event.dragged = {};
}

void Pointers::Pointer::Release()
{
  Send(event.pressed, &TakesPointerUp::OnPointerUp);
  event.pressed = {};
}

// Returns whether lifting the finger still clicks the button. If the button shrinks when pressed, the finger
// may now be over an object that lay below the button all the time; that is still a click. If the button has
// moved away or another object has covered it, it isn't.
bool Pointers::Pointer::IsStillOn(const Ref<SceneObject>& button) const
{
  SceneObject* const touched = event.touched.Get();
  if (FindTaker<TakesPointerClick>(touched) == button.Get())
    return true;
  return (event.position - event.pressPosition).Length() <= dragThreshold &&
         (FindPlace(*button) - clickedPlace).Length() <= dragThreshold &&
         (!touched || std::ranges::count(atPress, touched) > 0);
}

void Pointers::Pointer::Lift(bool cancelled)
{
  event.cancelled = cancelled;
  event.touched = Input::FindTouched(event.position);
  const bool clicks = event.clicks && !cancelled && clicked && IsStillOn(clicked);
  Release();
  if (clicks)
    Send(clicked, &TakesPointerClick::OnPointerClick);
  if (std::exchange(isDragging, false))
    Send(event.dragged, &TakesDrag::OnEndDrag);
  event.dragged = {};
  Hover(event.kind == TouchKind::Mouse && !cancelled);
}

Pointers::Pointers() = default;
Pointers::~Pointers() = default;

// Returns the pointer of this touch, or adds one. The mouse always has the same one.
Pointers::Pointer& Pointers::Find(TouchKind kind, int touchId)
{
  for (const auto& pointer : m_pointers) {
    const PointerEvent& event = pointer->event;
    if (event.kind == kind && (event.touchId == touchId || kind == TouchKind::Mouse))
      return *pointer;
  }
  Pointer& added = *m_pointers.emplace_back(std::make_unique<Pointer>(*this));
  added.event.kind = kind;
  added.event.touchId = touchId;
  return added;
}

void Pointers::Handle(const Touch& touch)
{
  Pointer& pointer = Find(touch.kind, touch.id);
  if (touch.phase == TouchPhase::Began)
    return pointer.Press(touch);
  pointer.Move(touch.position);
  if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled)
    return;
  pointer.Lift(touch.phase == TouchPhase::Cancelled);
  if (touch.kind != TouchKind::Mouse)
    std::erase_if(m_pointers, [&](const auto& p) { return p.get() == &pointer; });
}

void Pointers::MoveMouse(Vec2 position)
{
  Find(TouchKind::Mouse, 0).Move(position);
}

}  // namespace engine
