#pragma once

#include "engine/base/Ref.h"
#include "engine/input/Touch.h"

namespace engine {

class Camera;
class SceneObject;

struct PointerEvent {
  int touchId = 0;
  TouchKind kind = TouchKind::Finger;
  Vec2 position;  // on the screen, as touches have it
  Vec2 pressPosition;
  Vec2 delta;  // since the last event of this touch
  bool cancelled = false;
  bool clicks = true;        // whoever hears of the press can switch it off; a drag does
  Ref<SceneObject> touched;  // the topmost object under it now
  Ref<SceneObject> pressed;  // the object whose components took the press
  Ref<SceneObject> dragged;
  Maybe<Camera> camera;  // of the canvas that was touched
};

// Components derive from those that they need. An event goes to the topmost object under the finger; where no
// active component takes it, to the nearest parent with one that does. All components of that object get it.
class TakesPointerDown {
public:
  virtual ~TakesPointerDown() = default;
  virtual void OnPointerDown(PointerEvent& event) = 0;
};
class TakesPointerUp {  // comes to the object that was pressed, wherever the finger is lifted
public:
  virtual ~TakesPointerUp() = default;
  virtual void OnPointerUp(PointerEvent& event) = 0;
};
class TakesPointerClick {  // pressed and lifted over it, without a drag in between
public:
  virtual ~TakesPointerClick() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;
};
class TakesPointerHover {  // also for fingers, as long as they are down
public:
  virtual ~TakesPointerHover() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};
// A drag begins after a few pixels; another object that was pressed is then released without a click. A
// cancelled touch ends it.
class TakesDrag {
public:
  virtual ~TakesDrag() = default;
  // A finger comes down where a drag could begin. All parents that take drags hear of it too.
  virtual void OnPossibleDrag(PointerEvent& event) { (void)event; }
  virtual void OnBeginDrag(PointerEvent& event) = 0;
  virtual void OnDrag(PointerEvent& event) = 0;
  virtual void OnEndDrag(PointerEvent& event) = 0;
};
// For what scrolls an area though it doesn't lie in it: the wheel has turned over it.
class TakesWheel {
public:
  virtual ~TakesWheel() = default;
  virtual void OnWheel(Vec2 notches) = 0;
};

// The nearest object from this one up with an active component that takes such events; null: there is none.
template <class Hook>
SceneObject* FindTaker(SceneObject* object);

// Gives the event to all active components of the object that take it.
template <class Hook>
void SendTo(SceneObject& object, PointerEvent& event, void (Hook::*method)(PointerEvent&));

// Hands an event on to the nearest parent that takes it. False: nobody does.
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

// By index: hooks may add components. What they destroy is freed only at the end of the frame.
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
