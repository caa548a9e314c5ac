#pragma once

namespace vessa {

// A page on which the player can stay for long, though its window lies where pop-ups do. What can't wait
// comes above it.
class LongVisit {
public:
  virtual ~LongVisit() = default;
};

}  // namespace vessa
