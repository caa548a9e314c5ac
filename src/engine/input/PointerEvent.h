#pragma once

#include "engine/base/Ref.h"
#include "engine/input/Touch.h"

namespace engine {

class Camera;
class SceneObject;

// Event of a finger or the mouse, as components of scene objects receive it.
struct PointerEvent {
  int touchId = 0;
  TouchKind kind = TouchKind::Finger;
  Vec2 position;  // pointer position in logical pixels from the lower left corner
  Vec2 pressPosition;
  Vec2 delta;  // movement since the last event of this touch
  bool cancelled = false;
  bool clicks = true;        // whether a click may follow; OnPointerDown() can clear it, and a drag does
  Ref<SceneObject> touched;  // topmost object under the pointer now
  Ref<SceneObject> pressed;  // object that receives OnPointerDown() and OnPointerUp()
  Ref<SceneObject> dragged;
  Maybe<Camera> camera;  // camera of the canvas that was touched
};

// Components derive from the interfaces below whose events they need. An event goes to the topmost object
// under the finger. If no active component of that object takes the event, it goes to the nearest parent with
// one that does. All matching components of the receiving object are called.
class TakesPointerDown {
public:
  virtual ~TakesPointerDown() = default;
  virtual void OnPointerDown(PointerEvent& event) = 0;
};
class TakesPointerUp {  // called for the pressed object, even if the finger is lifted elsewhere
public:
  virtual ~TakesPointerUp() = default;
  virtual void OnPointerUp(PointerEvent& event) = 0;
};
class TakesPointerClick {  // called if the finger was pressed and lifted over the object, without a drag
public:
  virtual ~TakesPointerClick() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;
};
// Called when the mouse, or a finger on the screen, moves onto the object or leaves it.
class TakesPointerHover {
public:
  virtual ~TakesPointerHover() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};
// A drag begins once the finger has moved by dragThreshold. If another object was pressed, that object is
// then released without a click. A cancelled touch ends the drag.
class TakesDrag {
public:
  virtual ~TakesDrag() = default;
  // A finger was pressed, and a drag could follow. All parents that take drags are called, too.
  virtual void OnPossibleDrag(PointerEvent& event) { (void)event; }
  virtual void OnBeginDrag(PointerEvent& event) = 0;
  virtual void OnDrag(PointerEvent& event) = 0;
  virtual void OnEndDrag(PointerEvent& event) = 0;
};
// Receives the mouse wheel over an object if no scroll area around the object can scroll that way.
class TakesWheel {
public:
  virtual ~TakesWheel() = default;
  virtual void OnWheel(Vec2 notches) = 0;
};

// Returns the object, or its nearest parent, that has an active component derived from Hook. Null if there is
// none.
template <class Hook>
SceneObject* FindTaker(SceneObject* object);

// Calls the method for all active components of the object that derive from Hook.
template <class Hook>
void SendTo(SceneObject& object, PointerEvent& event, void (Hook::*method)(PointerEvent&));

// Passes an event on to the nearest parent that takes it. Returns false if there is none.
template <class Hook>
bool PassToParent(const SceneObject& object, PointerEvent& event, void (Hook::*method)(PointerEvent&));

}  // namespace engine

#include "engine/scene/SceneObject.h"

template <class Hook>
engine::SceneObject* engine::FindTaker(SceneObject* object)
{
  const auto takes = [](const auto& component) {
    return dynamic_cast<Hook*>(component.get()) && component->IsActive();
  };
  while (object && std::ranges::none_of(object->GetComponents(), takes))
    object = object->GetParent();
  return object;
}

// Iterates by index, since a called component may add others. Destroyed components are freed only at the end
// of the frame.
template <class Hook>
void engine::SendTo(SceneObject& object, PointerEvent& event, void (Hook::*method)(PointerEvent&))
{
  for (std::size_t i = 0; i < object.GetComponents().size(); ++i) {
    Component& component = *object.GetComponents()[i];
    Hook* const hook = dynamic_cast<Hook*>(&component);
    if (hook && component.IsActive())
      (hook->*method)(event);
  }
}

template <class Hook>
bool engine::PassToParent(const SceneObject& object, PointerEvent& event, void (Hook::*method)(PointerEvent&))
{
  SceneObject* const taker = FindTaker<Hook>(object.GetParent());
  if (taker)
    SendTo(*taker, event, method);
  return taker != nullptr;
}
