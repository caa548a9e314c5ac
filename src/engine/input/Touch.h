#pragma once

#include "engine/base/Math.h"

namespace engine {

enum class TouchPhase : std::int32_t { Began, Moved, Stationary, Ended, Cancelled };
enum class TouchKind : std::int32_t { Finger, Pen, Mouse };

// One finger, pen or pressed mouse button. A touch that has ended stays in Input::GetTouches() for one frame.
// Positions are in logical pixels from the lower left corner.
struct Touch {
  int id = 0;
  TouchPhase phase = TouchPhase::Began;
  TouchKind kind = TouchKind::Finger;
  Vec2 position;
  Vec2 delta;  // movement since the last frame
};

}  // namespace engine
