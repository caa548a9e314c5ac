#pragma once

#include <functional>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// Returns a function that calls the given one as long as the owner exists. Afterwards, or if the owner or the
// given function is null, a call does nothing.
template <class... Args>
std::function<void(Args...)> OwnedBy(Ref<const Tracked> owner, std::function<void(Args...)> function)
{
  if (function && !owner.WasSet())
    Log::Error("A callback without an owner will never be called");
  return [owner = std::move(owner), function = std::move(function)](Args... args) {
    if (owner && function)
      function(args...);
  };
}

}  // namespace vessa
