#pragma once

#include "engine/Ref.h"
#include "engine/Touch.h"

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
  Ref<SceneObject> touched;  // the topmost object under it now
  Ref<SceneObject> pressed;  // the object whose component took the press
  Ref<SceneObject> dragged;
  Maybe<Camera> camera;  // of the canvas that was touched
};

// Components derive from those that they need. An event goes to the topmost object under the finger; where no
// component takes it, to the nearest parent with one that does. Give a received event on with PassToParent.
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
class TakesPointerHover {
public:
  virtual ~TakesPointerHover() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};
// A drag begins after a few pixels; what was pressed is then released without a click. A cancelled touch ends
// it.
class TakesDrag {
public:
  virtual ~TakesDrag() = default;
  virtual void OnBeginDrag(PointerEvent& event) = 0;
  virtual void OnDrag(PointerEvent& event) = 0;
  virtual void OnEndDrag(PointerEvent& event) = 0;
};

// Hands an event of these kinds to the nearest parent of the object that takes it. False: nobody does.
template <class Hook>
bool PassToParent(const SceneObject& object, PointerEvent& event, void (Hook::*method)(PointerEvent&));

}  // namespace engine

#include "engine/SceneObject.h"

template <class Hook>
bool engine::PassToParent(const SceneObject& object, PointerEvent& event, void (Hook::*method)(PointerEvent&))
{
  Hook* const above = object.GetParent() ? object.GetParent()->GetAbove<Hook>() : nullptr;
  if (above)
    (above->*method)(event);
  return above != nullptr;
}
