#pragma once

#include <array>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

namespace vessa {

class SDKManager;

// Helpers for reading the phone's messages. Each platform has its own messages, JSON keys and result codes.
namespace NativeMessages {

using Handler = void (*)(SDKManager& sdk, const std::string& text);
// null if the platform "IOS" has no handler of its own for this message
Handler FindOfIOS(const std::string& message);

// Logs a text that can't be read. Only its first 200 characters are logged, since it can be very long.
void LogUnreadable(const std::string& what, const std::string& text, const std::string& reason);
std::string GetText(const JsonValue& object, const char* key);

// JSON keys of an ad's format, currency, revenue, network, type and unit id, in this order.
using RevenueKeys = std::array<const char*, 6>;
void TellRevenue(SDKManager& sdk, const std::string& text, const RevenueKeys& keys, const char* platform);

}  // namespace NativeMessages
}  // namespace vessa
