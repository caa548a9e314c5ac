#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "framework/Engine.h"
#include "framework/Result.h"

namespace vessa {

// Raw bytes in a NativeValue, where std::string stands for text.
struct NativeBytes {
  std::string bytes;

  bool operator==(const NativeBytes&) const = default;
};
// Values that can be passed between the game and the phone. std::monostate means that there is no value.
using NativeValue =
    std::variant<std::monostate, bool, std::int32_t, std::int64_t, double, std::string, NativeBytes>;
using NativeArguments = std::vector<NativeValue>;

// The phone's side of the bridge, called by NativeBridge. The phone's own messages arrive through
// SDKManager::SendNativeMessage(). Methods that read stored texts, such as "GetString", may be called on any
// thread, all others only on the main thread.
class NativeSide {
public:
  virtual ~NativeSide() = default;
  virtual Result<NativeValue> Call(const std::string& method, const NativeArguments& arguments) = 0;
};

// Returns the native side for the setting "platform". Defined in the folder phone/.
std::unique_ptr<NativeSide> MakeNativeSide();

}  // namespace vessa
