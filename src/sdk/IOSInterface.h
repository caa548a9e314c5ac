#pragma once

#include "sdk/LocalPhone.h"

namespace vessa {

// The native functions of the second platform. Here most of them only have a fixed answer; texts, signing in,
// documents and notices are the local phone's.
class IOSInterface : public NativeSide {
public:
  Result<NativeValue> Call(const std::string& method, const NativeArguments& arguments) override;

private:
  LocalPhone m_phone;
};

}  // namespace vessa
