/*
 * Creates the native side when it is first needed and passes calls on to it by name; a call that
 * fails or finds no native side is logged and gives an empty result.
 */
#include "sdk/NativeBridge.h"

#include "engine/base/Log.h"

namespace vessa {

NativeSide* NativeBridge::GetNative()
{
  // Keeps two threads from each creating a native side. The lock covers the creation only, not the
  // calls made afterwards.
  const std::lock_guard lock(m_mutex);
  // If MakeNativeSide() returned null, the next call tries again.
  if (!m_native)
    m_native = MakeNativeSide();
  return m_native.get();
}

Result<NativeValue> NativeBridge::CallNative(const std::string& method, const NativeArguments& arguments)
{
  NativeSide* const native = GetNative();
  if (!native) {
    engine::Log::Error("The call " + method + " is ignored: the phone's native part is missing");
    return {};
  }
  Result<NativeValue> value = native->Call(method, arguments);
  if (!value)
    engine::Log::Error("A native call failed, method = " + method + ", caused: " + value.error);
  return value;
}

}  // namespace vessa
