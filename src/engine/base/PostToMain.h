#pragma once

#include <functional>

#include "engine/base/Ref.h"

namespace engine {

// Calls the function on the main thread, early in the next frame, unless its owner is dead by then. Any
// thread may ask for it. What such a call posts itself still runs in the same frame. After one that fails, or
// once they have taken a player's time for too long, the others wait for the next frame.
void PostToMain(Ref<const Tracked> owner, std::function<void()> function);

}  // namespace engine
