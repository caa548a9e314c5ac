#pragma once

#include "data/Props.h"

namespace engine {
class SceneObject;
}

namespace vessa {

// A window that shows what the player gets, before it flies to its counter.
class IPropStartWindow {
public:
  virtual ~IPropStartWindow() = default;
  virtual SceneObject* GetStartRect(PropType type) = 0;   // the icon that takes off; null: it shows none
  virtual void OnStartAni(PropType type) { (void)type; }  // now it should hide that icon
  virtual void OnFinishAni() {}                           // all have landed
};

// The topmost window, if it is one. Masks that take touches don't count. Null: there is none.
IPropStartWindow* FindPropStartWindow();

}  // namespace vessa
