#pragma once

#include "engine/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// What lies over the game where a phone plays a video: a game that only stands still looks like a crash.
class VideoPlaceholder {
public:
  void Show(float seconds);
  void CountDown();  // in each frame
  void Hide();

private:
  Ref<SceneObject> m_object;
  double m_end = 0;
};

}  // namespace vessa
