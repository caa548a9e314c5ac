#pragma once

namespace engine {

// While a SlowWorkers exists, background threads begin and end their work with random delays, as on a busy
// phone. Results arrive late and in any order.
class SlowWorkers {
public:
  explicit SlowWorkers(int seed = 1, float longestSeconds = 0.005f);
  ~SlowWorkers();
};

// Waits until the background threads are idle. For tests with SlowWorkers; without SlowWorkers, each frame
// waits by itself.
void CatchUpWithWorkers();

}  // namespace engine
