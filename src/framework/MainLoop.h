#pragma once

#include <functional>

#include "engine/base/PostToMain.h"
#include "framework/Engine.h"

namespace vessa::MainLoop {

// Runs the action on the main thread, usually in the next frame, unless the owner is null or has been
// destroyed by then. Can be called from any thread.
inline void DispatchMainQueue(Ref<const Tracked> owner, std::function<void()> action)
{
  if (action)
    PostToMain(std::move(owner), std::move(action));
}

}  // namespace vessa::MainLoop
