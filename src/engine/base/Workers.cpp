#include "engine/base/Workers.h"

#include <atomic>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <random>
#include <thread>

#include "engine/base/Frame.h"
#include "engine/base/Log.h"

namespace engine {

static std::mutex workMutex;
static std::condition_variable rests;
static int busy = 0;
static bool areAwaited = true;  // whether frames wait for background threads; only the main thread uses it
static std::atomic<std::uint64_t> lastOrder = 0;
// "./test full" sets this environment variable, to delay background work at random.
static const char* const slowSeed = std::getenv("SLOW_WORKERS");
static std::atomic<int> stumbleSeed = slowSeed ? std::atoi(slowSeed) : 0;
static std::atomic<float> longestStumble = slowSeed ? 0.005f : 0.0f;
static thread_local std::uint64_t currentOrder = 0;

void workers::BeginWork()
{
  const std::lock_guard lock(workMutex);
  ++busy;
}

void workers::EndWork()
{
  const std::lock_guard lock(workMutex);
  if (--busy == 0)
    rests.notify_all();
}

void workers::WaitUntilIdle()
{
  std::unique_lock lock(workMutex);
  const auto areIdle = [] { return busy == 0; };
  if (longestStumble > 0)
    // Waits only briefly, or simulated delays would never span several frames.
    rests.wait_for(lock, std::chrono::milliseconds(1), areIdle);
  else
    rests.wait(lock, areIdle);
}

bool workers::AreLate()
{
  const std::lock_guard lock(workMutex);
  return busy > 0 && longestStumble > 0;
}

workers::Unawaited::Unawaited()
{
  areAwaited = false;
}

workers::Unawaited::~Unawaited()
{
  areAwaited = true;
}

bool workers::AreAwaited()
{
  return areAwaited;
}

void workers::SetStumbling(int seed, float longestSeconds)
{
  stumbleSeed = seed;
  longestStumble = longestSeconds;
}

std::uint64_t workers::NextOrder()
{
  return ++lastOrder;
}

// Sleeps for a random time that depends only on the seed and the order of the work, not on the thread.
static void Stumble(std::uint64_t order)
{
  if (longestStumble <= 0)
    return;
  std::mt19937_64 random(order * 1000 + stumbleSeed);
  std::this_thread::sleep_for(std::chrono::duration<float>(longestStumble * random() / random.max()));
}

void workers::Work(std::uint64_t order, const std::function<void()>& work)
{
  currentOrder = order;
  Stumble(order);
  Log::Guard("Error in a background task", work);
  Stumble(~order);
  currentOrder = 0;
}

std::uint64_t workers::CurrentOrder()
{
  return currentOrder;
}

void frame::WaitForWorkers()
{
  if (workers::AreAwaited())
    workers::WaitUntilIdle();
}

}  // namespace engine
