#include "engine/base/Clock.h"

#include <cmath>
#include <ctime>

#include "engine/base/DateTime.h"
#include "engine/base/Frame.h"
#include "engine/base/PerRun.h"

namespace engine {

namespace {

// The values that the functions of Clock return. Times are in seconds.
struct ClockState {
  std::int64_t frameNumber = 0;
  float frameTime = 0;
  float realFrameTime = 0;
  float timeScale = 1;
  double gameTime = 0;
  double realTime = 0;
  // The time at which tests begin. The game replaces it with the time of the device.
  double deviceTime = DateTime(2026, 3, 2, 12).ToUnixSeconds();
  int utcOffset = 0;
  // True: utcOffset follows the system's time zone; false: SetDeviceTime() has fixed it.
  bool hasTimeZone = false;
  double lastRead = 0;
};
PerRun<ClockState> clockState;

double Now(clockid_t clock)
{
  timespec now;
  clock_gettime(clock, &now);
  return now.tv_sec + now.tv_nsec * 1e-9;
}

int ReadTimeZone(double unixTime)
{
  const std::time_t seconds = std::time_t(std::floor(unixTime));
  std::tm local{};
  localtime_r(&seconds, &local);
  return int(local.tm_gmtoff);
}

}  // namespace

std::int64_t Clock::FrameNumber()
{
  return clockState->frameNumber;
}
float Clock::FrameTime()
{
  return clockState->frameTime;
}
float Clock::RealFrameTime()
{
  return clockState->realFrameTime;
}
double Clock::GameTime()
{
  return clockState->gameTime;
}
double Clock::RealTime()
{
  return clockState->realTime;
}
double Clock::DeviceTime()
{
  return clockState->deviceTime;
}
int Clock::UtcOffset()
{
  return clockState->utcOffset;
}
int Clock::UtcOffsetAt(double unixTime)
{
  return clockState->hasTimeZone ? ReadTimeZone(unixTime) : clockState->utcOffset;
}
void Clock::SetTimeScale(float scale)
{
  clockState->timeScale = scale;
}

void Clock::SetDeviceTime(double unixTime, int utcOffset)
{
  clockState->deviceTime = unixTime;
  clockState->utcOffset = utcOffset;
  clockState->hasTimeZone = false;
}

void Clock::ReadDate()
{
  tzset();  // localtime_r doesn't notice a changed time zone without this call
  const double unixTime = Now(CLOCK_REALTIME);
  SetDeviceTime(unixTime, ReadTimeZone(unixTime));
  clockState->hasTimeZone = true;
}

double Clock::ReadDevice()
{
  // Unlike CLOCK_MONOTONIC, also counts the time that the device sleeps.
  const double now = Now(CLOCK_BOOTTIME);
  const double passed = clockState->lastRead == 0 ? 0 : now - clockState->lastRead;
  clockState->lastRead = now;
  ReadDate();
  clockState->deviceTime -= passed;  // MoveClock() adds the passed time in the next frame
  return passed;
}

void frame::MoveClock(float seconds, bool paused)
{
  clockState->realTime += seconds;
  clockState->deviceTime += seconds;
  if (paused)
    return;
  ++clockState->frameNumber;
  clockState->realFrameTime = seconds;
  clockState->frameTime = seconds * clockState->timeScale;
  clockState->gameTime += clockState->frameTime;
}

}  // namespace engine
