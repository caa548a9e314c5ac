#pragma once

#include <memory>
#include <mutex>

#include "sdk/NativeSide.h"
#include "sdk/SDKManager.h"

namespace vessa {

// Base class for platforms with a native side. It calls native methods by name.
class NativeBridge : public SDKManager {
protected:
  NativeSide* GetNative();
  Result<NativeValue> CallNative(const std::string& method, const NativeArguments& arguments);
  // Returns a function that makes the call later. The function returns false if the phone refuses the call or
  // isn't ready.
  std::function<bool()> Prepare(const std::string& method, const NativeArguments& arguments)
  {
    return [=, this] { return IsReady() && CallNative(method, arguments); };
  }
  virtual bool IsReady() { return GetNative() != nullptr; }

  // Calls a native method. Returns false, 0 or an empty text if the call fails.
  template <class T = void, class... Values>
  T Call(const std::string& method, const Values&... values)
  {
    const Result<NativeValue> value = CallNative(method, {NativeValue(values)...});
    if constexpr (!std::is_void_v<T>) {
      const T* const answer = value ? std::get_if<T>(&*value) : nullptr;
      return answer ? *answer : T();
    }
  }

private:
  void FindNativeSide() override { GetNative(); }

  std::mutex m_mutex;
  std::unique_ptr<NativeSide> m_native;
};

}  // namespace vessa
