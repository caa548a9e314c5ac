#pragma once

#include <memory>
#include <vector>

#include "engine/input/Touch.h"

namespace engine {

constexpr float dragThreshold = 20;  // pixels of the logical size; a finger never lies quite still

// Turns touches into pointer events for the objects under them.
class Pointers {
public:
  Pointers();
  ~Pointers();

  void Handle(const Touch& touch);
  void MoveMouse(Vec2 position);  // without a pressed button

private:
  struct Pointer;
  Pointer& Find(TouchKind kind, int touchId);

  std::vector<std::unique_ptr<Pointer>> m_pointers;
};

}  // namespace engine
