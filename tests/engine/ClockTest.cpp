#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"

using namespace engine;

TEST(Clock, OnlyGameTimeStopsWhenPausedOrScaledToZero)
{
  Application app;
  Clock::SetDeviceTime(1000, 3600);
  app.Step(5);
  EXPECT_EQ(Clock::FrameTime(), 5);
  Clock::SetTimeScale(0);
  app.Step(1);
  EXPECT_EQ(Clock::FrameTime(), 0);
  EXPECT_EQ(Clock::RealFrameTime(), 1);
  Clock::SetTimeScale(1);
  app.SetPaused(true);
  app.Step(3600);  // as if the device slept for an hour
  app.SetPaused(false);
  app.Step(1);
  EXPECT_EQ(Clock::FrameNumber(), 3);
  EXPECT_EQ(Clock::GameTime(), 6);
  EXPECT_EQ(Clock::RealTime(), 3607);
  EXPECT_EQ(Clock::DeviceTime(), 4607);
  EXPECT_EQ(Clock::UtcOffsetAt(0), 3600);
}

TEST(Clock, UtcOffsetFollowsDaylightSavingAndTimeZone)
{
  const char* const zone = std::getenv("TZ");
  const std::string before = zone ? zone : "";
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
  tzset();
  {
    const Application app;
    Clock::ReadDevice();
    const double change = 1729990800;  // 27 October 2024, when clocks go back from 3:00 to 2:00
    EXPECT_EQ(Clock::UtcOffsetAt(change - 1), 7200);
    EXPECT_EQ(Clock::UtcOffsetAt(change), 3600);
    setenv("TZ", "JST-9", 1);  // the player travels to another time zone while the game is open
    Clock::ReadDevice();
    EXPECT_EQ(Clock::UtcOffset(), 9 * 3600);
    EXPECT_EQ(Clock::UtcOffsetAt(change), 9 * 3600);
  }
  if (zone)
    setenv("TZ", before.c_str(), 1);
  else
    unsetenv("TZ");
  tzset();
}
