#pragma once

#include <functional>

#include "engine/base/Ref.h"

namespace engine {

// Calls the function on the main thread, early in the next frame, unless the owner is null or has been
// destroyed by then. Can be called on any thread. Calls that are posted by a posted call still run in the
// same frame. If a call throws, or the calls take too long in a visible frame, the rest runs in the next
// frame.
void PostToMain(Ref<const Tracked> owner, std::function<void()> function);

}  // namespace engine
