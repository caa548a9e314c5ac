#include "engine/kit/SlowWorkers.h"

#include "engine/Workers.h"

namespace engine {

SlowWorkers::SlowWorkers(int seed, float longestSeconds)
{
  workers::SetStumbling(seed, longestSeconds);
}

SlowWorkers::~SlowWorkers()
{
  workers::SetStumbling(0, 0);
}

}  // namespace engine
