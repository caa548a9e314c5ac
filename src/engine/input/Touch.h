#pragma once

#include "engine/base/Math.h"

namespace engine {

enum class TouchPhase : std::int32_t { Began, Moved, Stationary, Ended, Cancelled };
enum class TouchKind : std::int32_t { Finger, Pen, Mouse };

// One finger, pen or pressed mouse. An ended one stays listed for its frame. Positions are in pixels of the
// run's logical size, from the lower left corner.
struct Touch {
  int id = 0;
  TouchPhase phase = TouchPhase::Began;
  TouchKind kind = TouchKind::Finger;
  Vec2 position;
  Vec2 delta;  // since the last frame
};

}  // namespace engine
