#pragma once

#include "data/Props.h"

namespace engine {
class SceneObject;
}

namespace vessa {

// Implemented by windows that show rewards, so that the rewards can fly from there to their counters.
class IPropStartWindow {
public:
  virtual ~IPropStartWindow() = default;
  // returns the icon from which this type flies; null if the window doesn't show the type
  virtual SceneObject* GetStartRect(PropType type) = 0;
  // called when the flight starts, so that the window can hide its icon
  virtual void OnStartAni(PropType type) { (void)type; }
  // Called when the window isn't needed any more, at the latest when all rewards have arrived.
  virtual void OnFinishAni() {}
};

// Returns the topmost window if it implements IPropStartWindow, otherwise null. Ignores the layers from
// UIWindowType::Top upwards, such as loading screens and input masks, and windows that can't become the top
// window.
IPropStartWindow* FindPropStartWindow();

}  // namespace vessa
