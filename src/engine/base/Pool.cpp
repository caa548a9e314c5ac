#include "engine/base/Pool.h"

#include <algorithm>

#include "engine/base/PerRun.h"

namespace engine {

namespace {

// The shared threads: one fewer than the device has processor cores, but at least 1 and at most 4.
struct Threads : WorkQueue {
  Threads() : WorkQueue(std::clamp(int(std::thread::hardware_concurrency()), 2, 5) - 1) {}
};
PerRun<Threads> threads;

}  // namespace

WorkQueue& Pool::GetQueue()
{
  return *threads;
}

}  // namespace engine
