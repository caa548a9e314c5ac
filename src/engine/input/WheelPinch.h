#pragma once

#include <vector>

#include "engine/input/Touch.h"

namespace engine {

// Two fingers on both sides of the mouse pointer, which its wheel moves apart or together. What they can't
// reach in one go they reach by lifting and coming down again, as a hand does.
class WheelPinch {
public:
  void Turn(Vec2 pointer, float notches);
  // Adds its fingers of this frame, if there are any. They lift at once where real ones come down.
  void Step(float seconds, std::vector<Touch>& touches);
  static bool IsOwn(const Touch& touch);

private:
  void Add(TouchPhase phase, float distance, std::vector<Touch>& touches);

  Vec2 m_center;
  float m_waiting = 0;  // the movement that is still to come, in pixels
  float m_distance = 0;
  float m_restTime = 0;
  bool m_isDown = false;
};

}  // namespace engine
