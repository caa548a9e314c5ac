/*
 * These tests check which log messages get through and how they are formatted. Lines subscribes to
 * Log::onLine and joins the level and text of each message, so a test compares one string. Levels
 * and switches are set by the tests themselves, and the first test restores the level it changed.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "framework/CLogHelper.h"
#include "framework/Debuger.h"
#include "framework/Engine.h"

using namespace vessa;
using Debuger::DebugLevel;

namespace {

struct Lines : Tracked {
  Lines() { Log::onLine.Subscribe(this, &Lines::OnLine); }
  void OnLine(LogLevel level, const std::string& text) { lines += std::to_string(int(level)) + text + "|"; }
  // Empties the buffer as it returns it, so each check sees just the messages logged since the
  // last one.
  std::string Take() { return std::exchange(lines, {}); }

  std::string lines;
};

TEST(Debuger, SkipsMessagesBelowItsLevel)
{
  Lines lines;
  for (const auto& [level, expected] :
       {std::pair(DebugLevel::LOG, "0a|1b|2c|"), std::pair(DebugLevel::WARNING, "1b|2c|"),
        std::pair(DebugLevel::ERROR, "2c|"), std::pair(DebugLevel::MAX, "")}) {
    Debuger::debugLevel = level;
    Debuger::Log("a");
    Debuger::LogWarning("b");
    Debuger::LogError("c");
    EXPECT_EQ(lines.Take(), expected);
  }
  Debuger::debugLevel = DebugLevel::LOG;

  Application app;
  Clock::SetDeviceTime(1'700'000'000.25, 3600);
  Debuger::EnableDebugTime = true;
  Debuger::Log("a");
  Debuger::EnableDebugTime = false;
  // The device time is 22:13:20.25 UTC. The offset of 3600 seconds makes it 23:13:20, and the
  // fraction becomes 250 milliseconds.
  EXPECT_EQ(lines.Take(), "0  2023-11-14 23:13:20:250  a|");
}

TEST(CLogHelper, SkipsClassesThatAreSwitchedOffUnlessForced)
{
  Application app;
  Lines lines;
  const std::type_info& type = typeid(Application);
  CLogHelper::Log(type, "silent");
  CLogHelper::Log(type, "always", true);
  CLogHelper::SetSwitch(type, true, CLogHelper::CLogType::Error);
  CLogHelper::Log(type, "on");
  CLogHelper::SetSwitch(type, false);
  CLogHelper::Log(type, "off");
  EXPECT_EQ(lines.Take(), "1[engine::Application] always|2[engine::Application] on|");
}

}  // namespace
