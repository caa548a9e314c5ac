#pragma once

#include <cstdint>
#include <string>

// Writes log messages. Those below debugLevel are dropped.
namespace vessa::Debuger {

enum class DebugLevel : std::int32_t { LOG, WARNING, ASSERT, EXCEPTION, ERROR, MAX };

inline DebugLevel debugLevel = DebugLevel::LOG;
inline bool EnableDebugTime = false;

void Log(const std::string& message);
void LogWarning(const std::string& message);
void LogError(const std::string& message);

}  // namespace vessa::Debuger
