#pragma once

#include <memory>
#include <mutex>

#include "sdk/NativeSide.h"
#include "sdk/SDKManager.h"

namespace vessa {

// A bridge with a native side, whose methods it calls by name.
class NativeBridge : public SDKManager {
protected:
  // Null, and a logged reason: there is none.
  virtual std::unique_ptr<NativeSide> MakeNativeSide() = 0;
  NativeSide* GetNative();
  Result<NativeValue> CallNative(const std::string& method, const NativeArguments& arguments);
  // A call that can be made later. False: the phone refuses it, or isn't ready yet.
  std::function<bool()> Prepare(const std::string& method, const NativeArguments& arguments)
  {
    return [=, this] { return IsReady() && CallNative(method, arguments); };
  }
  virtual bool IsReady() { return GetNative() != nullptr; }

  // A failed call gives false, 0 or an empty text.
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
