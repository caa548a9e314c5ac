#pragma once

#include <functional>

#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

// Calls that come when something has passed. Inside a routine, yield Seconds, Frames, EndOfFrame or Until
// instead.
namespace vessa::AsyncTaskHelper {

using Action = std::function<void()>;

void WaitForSeconds(const Tracked* owner, float seconds, Action finishedAct);
void WaitForNextFrame(const Tracked* owner, Action finishedAct);
void WaitForEndOfFrame(const Tracked* owner, Action finishedAct);
// Asked once per frame, and the first time at once; the call comes in a later frame all the same.
void WaitUntil(const Tracked* owner, std::function<bool()> condition, Action finishedAct);
void WaitForTween(const Tracked* owner, Sequence tween, Action finalAct);

}  // namespace vessa::AsyncTaskHelper
