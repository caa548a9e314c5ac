#pragma once

#include <functional>
#include <utility>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// Holds one callback. Setting another one replaces it. The callback isn't called if its owner is null or
// destroyed.
template <class... Args>
class CallbackSlot {
public:
  using Function = std::function<void(const Args&...)>;

  void Set(Ref<const Tracked> owner, Function function)
  {
    m_owner = std::move(owner);
    m_function = std::move(function);
  }
  void Clear() { Set({}, {}); }
  bool IsSet() const { return m_function && m_owner; }

  void Call(const Args&... args) const
  {
    if (!IsSet())
      return;
    const Function function = m_function;  // a copy, since the function may set another callback
    function(args...);
  }
  // Clears the slot before the call, so that the function can set a new callback.
  void CallOnce(const Args&... args)
  {
    const CallbackSlot last = std::exchange(*this, {});
    last.Call(args...);
  }

private:
  Ref<const Tracked> m_owner;
  Function m_function;
};

}  // namespace vessa
