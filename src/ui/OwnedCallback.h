#pragma once

#include <functional>
#include <utility>

#include "engine/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// The function as long as its owner lives; afterwards one that does nothing. Empty stays empty.
template <class... Args>
std::function<void(Args...)> OwnedBy(Ref<const Tracked> owner, std::function<void(Args...)> function)
{
  if (!function)
    return {};
  return [owner = std::move(owner), function = std::move(function)](Args... args) {
    if (owner)
      function(args...);
  };
}

}  // namespace vessa
