#pragma once

#include <string>

#include "engine/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// What lies over the game where a phone shows a page of its own: a game that only stands still looks like a
// crash.
class PhonePage {
public:
  void Show(const std::string& templateName, float seconds);
  void CountDown();  // in each frame
  void Hide();

private:
  Ref<SceneObject> m_object;
  double m_end = 0;
};

}  // namespace vessa
