#pragma once

#include <functional>
#include <utility>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// One listener at most: a later one takes the place of the earlier. It is not called once its owner is gone.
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
    const Function function = m_function;  // which may set another one
    function(args...);
  }
  // Empties the slot first, so that the function can ask anew.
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
