#pragma once

#include "phone/LocalPhone.h"

namespace vessa {

// Simulates the native functions of the platform "IOS". Most of them return a fixed value. LocalPhone handles
// texts, signing in, cloud documents and notifications.
class IOSInterface : public NativeSide {
public:
  Result<NativeValue> Call(const std::string& method, const NativeArguments& arguments) override;

private:
  LocalPhone m_phone;
};

}  // namespace vessa
