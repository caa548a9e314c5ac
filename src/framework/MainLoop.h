#pragma once

#include <functional>

#include "engine/base/PostToMain.h"
#include "framework/Engine.h"

namespace vessa::MainLoop {

// Brings work of any thread to the main thread, in the next frame.
inline void DispatchMainQueue(Ref<const Tracked> owner, std::function<void()> action)
{
  if (action)
    PostToMain(std::move(owner), std::move(action));
}

}  // namespace vessa::MainLoop
