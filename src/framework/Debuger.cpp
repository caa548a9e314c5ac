#include "framework/Debuger.h"

#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "framework/Engine.h"

namespace vessa {

static void Write(Debuger::DebugLevel level, LogLevel engineLevel, const std::string& message)
{
  if (Debuger::debugLevel > level)
    return;
  std::string time;
  if (Debuger::EnableDebugTime) {
    const DateTime now = DateTime::FromUnixSeconds(Clock::DeviceTime() + Clock::UtcOffset());
    time = "  " + now.ToString("yyyy-MM-dd HH:mm:ss:fff") + "  ";
  }
  Log::Write(engineLevel, time + message);
}

void Debuger::Log(const std::string& message)
{
  Write(DebugLevel::LOG, LogLevel::Info, message);
}

void Debuger::LogWarning(const std::string& message)
{
  Write(DebugLevel::WARNING, LogLevel::Warning, message);
}

void Debuger::LogError(const std::string& message)
{
  Write(DebugLevel::ERROR, LogLevel::Error, message);
}

}  // namespace vessa
