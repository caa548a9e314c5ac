#include "engine/base/PostToMain.h"

#include <algorithm>
#include <chrono>
#include <deque>
#include <mutex>
#include <vector>

#include "engine/base/Frame.h"
#include "engine/base/Log.h"
#include "engine/base/Workers.h"

namespace engine {

namespace {

// A call that was posted to the main thread. Calls with a lower "order" run first, see Workers.h.
struct Posted {
  std::uint64_t order;
  Ref<const Tracked> owner;
  std::function<void()> function;
};
std::mutex postedMutex;
std::vector<Posted> posted;

// Time limit for posted calls in a visible frame. The rest runs in the next frame.
constexpr auto mostTime = std::chrono::milliseconds(3);

// Calls that frame::CallPosted() is working through. Only the main thread uses this queue; calls that are
// posted by such a call are added here directly.
std::deque<Posted> due;
thread_local bool isCalling = false;

std::vector<Posted> TakePosted()
{
  const std::lock_guard lock(postedMutex);
  return std::exchange(posted, {});
}

bool Call(const Posted& posted)
{
  return !posted.owner ||
         Log::Guard("Error in a function that was posted to the main thread", posted.function);
}

}  // namespace

void PostToMain(Ref<const Tracked> owner, std::function<void()> function)
{
  const auto current = workers::CurrentOrder();
  Posted call{current ? current : workers::NextOrder(), std::move(owner), std::move(function)};
  if (isCalling) {
    due.push_back(std::move(call));
    return;
  }
  const std::lock_guard lock(postedMutex);
  posted.push_back(std::move(call));
}

void frame::CallPosted()
{
  auto arrived = TakePosted();
  std::ranges::stable_sort(arrived, {}, &Posted::order);
  std::ranges::move(arrived, std::back_inserter(due));
  isCalling = true;
  const auto start = std::chrono::steady_clock::now();
  for (bool goesOn = true; goesOn && !due.empty();) {
    const Posted next = std::move(due.front());
    due.pop_front();
    goesOn = Call(next) && (workers::AreAwaited() || std::chrono::steady_clock::now() - start < mostTime);
  }
  isCalling = false;
}

void frame::DropPosted()
{
  due.clear();
  while (!TakePosted().empty())  // destroying a dropped call can post another one
    continue;
}

}  // namespace engine
