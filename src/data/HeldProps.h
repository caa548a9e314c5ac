#pragma once

namespace vessa {

// As long as one of these lives, new props stay off the counters: until they have flown there. A member of
// the window that shows them, made when they are granted, ends with it, whatever cuts it short. The painting
// screen waits for nothing.
class HeldProps {
public:
  HeldProps();
  ~HeldProps();
  HeldProps(const HeldProps&) = delete;

  static bool AreThere();
};

}  // namespace vessa
