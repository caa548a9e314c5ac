#include "framework/tasks/AsyncTaskHelper.h"

#include "engine/base/Clock.h"
#include "framework/tasks/RoutineRunner.h"

namespace vessa {

void AsyncTaskHelper::WaitForSeconds(const Tracked* owner, float seconds, Action finishedAct)
{
  RoutineRunner::DelayDoAction(owner, seconds, std::move(finishedAct));
}

void AsyncTaskHelper::WaitForNextFrame(const Tracked* owner, Action finishedAct)
{
  RoutineRunner::DelayDoActionNextFrame(owner, std::move(finishedAct));
}

static Routine CallAtEndOfFrame(std::function<void()> action)
{
  co_yield EndOfFrame{};
  action();
}

void AsyncTaskHelper::WaitForEndOfFrame(const Tracked* owner, Action finishedAct)
{
  if (finishedAct)
    RoutineRunner::DoRoutine(owner, CallAtEndOfFrame(std::move(finishedAct)));
}

static Routine CallWhen(std::function<bool()> condition, std::function<void()> action)
{
  const auto began = Clock::FrameNumber();
  co_yield Until{[&condition] { return condition(); }};
  if (Clock::FrameNumber() == began)
    co_yield Frames{1};
  action();
}

void AsyncTaskHelper::WaitUntil(const Tracked* owner, std::function<bool()> condition, Action finishedAct)
{
  if (finishedAct)
    RoutineRunner::DoRoutine(owner, CallWhen(std::move(condition), std::move(finishedAct)));
}

void AsyncTaskHelper::WaitForTween(const Tracked* owner, Sequence tween, Action finalAct)
{
  const auto hasEnded = [tween = std::move(tween)] { return !tween.IsActive(); };
  WaitUntil(owner, hasEnded, std::move(finalAct));
}

}  // namespace vessa
