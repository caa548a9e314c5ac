#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "framework/Engine.h"
#include "framework/Result.h"

namespace vessa {

struct NativeBytes {
  std::string bytes;

  bool operator==(const NativeBytes&) const = default;
};
// What can cross the border between the game and the phone; the first kind is nothing.
using NativeValue =
    std::variant<std::monostate, bool, std::int32_t, std::int64_t, double, std::string, NativeBytes>;
using NativeArguments = std::vector<NativeValue>;

// The phone's own side. What it says by itself comes back through SDKManager::SendNativeMessage. Texts may be
// asked for on any thread, all else on the main thread.
class NativeSide {
public:
  virtual ~NativeSide() = default;
  virtual Result<NativeValue> Call(const std::string& method, const NativeArguments& arguments) = 0;
};

}  // namespace vessa
