#pragma once

#include <array>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

namespace vessa {

class SDKManager;

// How messages of the phone are read. The platforms have messages, keys and codes of their own.
namespace NativeMessages {

using Handler = void (*)(SDKManager& sdk, const std::string& text);
Handler FindOfIOS(const std::string& message);  // null: it has none of its own

// A log line without the megabyte that somebody may have sent.
void LogUnreadable(const std::string& what, const std::string& text, const std::string& reason);
std::string GetText(const JsonValue& object, const char* key);

// Format, currency, revenue, network, type and unit.
using RevenueKeys = std::array<const char*, 6>;
void TellRevenue(SDKManager& sdk, const std::string& text, const RevenueKeys& keys, const char* platform);

}  // namespace NativeMessages
}  // namespace vessa
