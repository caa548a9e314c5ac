#pragma once

#include <string>
#include <vector>

#include "engine/input/Touch.h"

// Queue of input events from the window, tests and scripts. The next frame reads them in order.
namespace engine::inputqueue {

// An input event. Its kind decides which of the other members are used.
struct Event {
  enum class Kind { Touch, Wheel, MouseMove, KeyDown, KeyUp, Text, UnfinishedText };
  Kind kind = Kind::Touch;
  int touchId = 0;
  TouchPhase phase = TouchPhase::Began;
  TouchKind touchKind = TouchKind::Finger;
  Vec2 position;    // pointer position in logical pixels from the lower left corner
  Vec2 notches;     // wheel movement; up and right are positive
  std::string key;  // name such as "Escape"; KeyDown repeats while the key is held
  std::string text;
};

void Add(Event event);
std::vector<Event> Take();

}  // namespace engine::inputqueue
