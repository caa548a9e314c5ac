/*
 * Switches the workers' random delays on for the lifetime of an object, and polls until no work is
 * late.
 */
#include "engine/kit/SlowWorkers.h"

#include <chrono>
#include <thread>

#include "engine/base/Workers.h"

namespace engine {

SlowWorkers::SlowWorkers(int seed, float longestSeconds)
{
  workers::SetStumbling(seed, longestSeconds);
}

SlowWorkers::~SlowWorkers()
{
  workers::SetStumbling(0, 0);
}

void CatchUpWithWorkers()
{
  while (workers::AreLate())
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

}  // namespace engine
