#pragma once

#include <string>
#include <vector>

#include "engine/input/Touch.h"

// What the device, a test or a script does to the game, in its order, until the next frame reads it.
namespace engine::inputqueue {

struct Event {
  enum class Kind { Touch, Wheel, MouseMove, KeyDown, KeyUp, Text, UnfinishedText };
  Kind kind = Kind::Touch;
  int touchId = 0;
  TouchPhase phase = TouchPhase::Began;
  TouchKind touchKind = TouchKind::Finger;
  Vec2 position;    // in pixels of the logical size, from the lower left corner
  Vec2 notches;     // of the wheel; up and right are positive
  std::string key;  // a held one comes again and again
  std::string text;
};

void Add(Event event);
std::vector<Event> Take();

}  // namespace engine::inputqueue
