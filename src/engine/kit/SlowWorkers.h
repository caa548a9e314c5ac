#pragma once

namespace engine {

// As long as it lives, threads run free and stumble at random, as on a busy phone: results come late and in
// any order.
class SlowWorkers {
public:
  explicit SlowWorkers(int seed = 1, float longestSeconds = 0.005f);
  ~SlowWorkers();
};

// Waits until late threads rest, as a test must that wants each of their results. Others do so with each
// frame.
void CatchUpWithWorkers();

}  // namespace engine
