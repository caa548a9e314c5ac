#pragma once

#include "engine/input/PointerEvent.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Turns touches of its object into events:
//
//   Subscribe(UIEventListener::Get(icon)->onClick, &PetClothingWindow::OnClickIcon);
//
// If nothing listens to an object's drags, they are passed on to its parents, so that lists still scroll.
class UIEventListener : public Component,
                        public TakesPointerDown,
                        public TakesPointerUp,
                        public TakesPointerClick,
                        public TakesPointerHover,
                        public TakesDrag {
public:
  static UIEventListener* Get(SceneObject* object);  // adds the component if the object has none

  Event<SceneObject*, PointerEvent*> onClick;
  Event<SceneObject*, bool, PointerEvent*> onPress;  // the bool is true when pressed, false when released
  // the bool is true when the pointer enters the object, false when it leaves
  Event<SceneObject*, bool, PointerEvent*> onHover;
  Event<SceneObject*, PointerEvent*> onBeginDrag, onDrag, onEndDrag;

  void OnPointerClick(PointerEvent& event) override { onClick.Raise(&GetObject(), &event); }
  void OnPointerDown(PointerEvent& event) override { onPress.Raise(&GetObject(), true, &event); }
  void OnPointerUp(PointerEvent& event) override { onPress.Raise(&GetObject(), false, &event); }
  void OnPointerEnter(PointerEvent& event) override { onHover.Raise(&GetObject(), true, &event); }
  void OnPointerExit(PointerEvent& event) override { onHover.Raise(&GetObject(), false, &event); }
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

private:
  bool HearsDrags() const;

  REFLECT_FIELDS(UIEventListener)
};

// Like UIEventListener, but only for clicks.
class UIClickListener : public Component, public TakesPointerClick {
public:
  static UIClickListener* Get(SceneObject* object);

  Event<SceneObject*, PointerEvent*> onClick;

  void OnPointerClick(PointerEvent& event) override { onClick.Raise(&GetObject(), &event); }

  REFLECT_FIELDS(UIClickListener)
};

// Like UIEventListener, but only for presses and releases.
class UIPressListener : public Component, public TakesPointerDown, public TakesPointerUp {
public:
  static UIPressListener* Get(SceneObject* object);

  Event<SceneObject*, bool, PointerEvent*> onPress;

  void OnPointerDown(PointerEvent& event) override { onPress.Raise(&GetObject(), true, &event); }
  void OnPointerUp(PointerEvent& event) override { onPress.Raise(&GetObject(), false, &event); }

  REFLECT_FIELDS(UIPressListener)
};

}  // namespace vessa
