#include "framework/tasks/RoutineRunner.h"

#include <algorithm>

namespace vessa {

template <class Wait>
static Routine CallAfter(Wait wait, std::function<void()> action)
{
  co_yield wait;
  action();
}

template <class Wait>
static Routine StartDelay(const Tracked* owner, Wait wait, std::function<void()> action)
{
  return action ? RoutineRunner::DoRoutine(owner, CallAfter(wait, std::move(action))) : Routine();
}

Routine RoutineRunner::DelayDoAction(const Tracked* owner, float delay, std::function<void()> action)
{
  return StartDelay(owner, Seconds{std::max(delay, 0.0f)}, std::move(action));
}

Routine RoutineRunner::DelayDoAction(const Tracked* owner, float delay, bool realtime,
                                     std::function<void()> action)
{
  if (!realtime)
    return DelayDoAction(owner, delay, std::move(action));
  return StartDelay(owner, RealSeconds{std::max(delay, 0.0f)}, std::move(action));
}

void RoutineRunner::DelayDoActionNextFrame(const Tracked* owner, std::function<void()> action)
{
  StartDelay(owner, Frames{1}, std::move(action));
}

void RoutineRunner::DelayDoActionOnMultiFrame(const Tracked* owner, int frameCount,
                                              std::function<void()> action)
{
  StartDelay(owner, Frames{std::max(frameCount, 0)}, std::move(action));
}

Routine RoutineRunner::DoRoutine(const Tracked* owner, Routine routine)
{
  const Tracked* const host = owner ? owner : Instance();
  if (host)  // host is null at the end of the run; then the routine isn't started.
    routine.Start(host);
  return routine;
}

std::unique_ptr<RoutineInfo> RoutineRunner::CreateRoutine(Routine routine)
{
  return routine.IsDone() ? nullptr : std::make_unique<RoutineInfo>(std::move(routine));
}

}  // namespace vessa
