#pragma once

#include <vector>

#include "engine/input/Touch.h"

namespace engine {

// Lets the mouse wheel zoom by simulating a pinch: two touches beside the pointer move apart or together. If
// their range isn't enough, they are lifted and start again, as real fingers do.
class WheelPinch {
public:
  void Turn(Vec2 pointer, float notches);
  // Appends the simulated touches of this frame, if any. A real touch ends the pinch at once.
  void Step(float seconds, std::vector<Touch>& touches);
  static bool IsOwn(const Touch& touch);

private:
  void Add(TouchPhase phase, float distance, std::vector<Touch>& touches);

  Vec2 m_center;
  float m_waiting = 0;  // by how much the fingers' distance must still change, in logical pixels
  float m_distance = 0;
  float m_restTime = 0;
  bool m_isDown = false;
};

}  // namespace engine
