#pragma once

#include <functional>

#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

// Calls a function after a delay, when a condition is true or when an animation has ended, unless the owner
// is destroyed before. The owner may be null. In a routine, use co_yield with Seconds, Frames, EndOfFrame or
// Until instead.
namespace vessa::AsyncTaskHelper {

using Action = std::function<void()>;

void WaitForSeconds(const Tracked* owner, float seconds, Action finishedAct);
void WaitForNextFrame(const Tracked* owner, Action finishedAct);
void WaitForEndOfFrame(const Tracked* owner, Action finishedAct);
// Checks the condition at once and then in each frame. finishedAct is never called in the current frame, even
// if the condition is already true.
void WaitUntil(const Tracked* owner, std::function<bool()> condition, Action finishedAct);
void WaitForTween(const Tracked* owner, Sequence tween, Action finalAct);

}  // namespace vessa::AsyncTaskHelper
