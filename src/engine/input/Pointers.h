#pragma once

#include <memory>
#include <vector>

#include "engine/input/Touch.h"

namespace engine {

constexpr float dragThreshold = 20;  // in logical pixels; smaller movements of a resting finger are no drag

// Turns touches into pointer events for the objects under them.
class Pointers {
public:
  Pointers();
  ~Pointers();

  void Handle(const Touch& touch);
  void MoveMouse(Vec2 position);  // called when the mouse moves without a pressed button

private:
  struct Pointer;
  Pointer& Find(TouchKind kind, int touchId);

  std::vector<std::unique_ptr<Pointer>> m_pointers;
};

}  // namespace engine
