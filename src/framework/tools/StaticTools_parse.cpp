#include "framework/tools/StaticTools_parse.h"

#include "engine/base/Clock.h"
#include "framework/time/TimeManager.h"

namespace vessa {

DateTime StaticTools_parse::TimeTickToDt_UTC(std::int64_t seconds)
{
  return DateTime::FromUnixSeconds(double(seconds));
}

DateTime StaticTools_parse::TimeTickToDt_Local(std::int64_t seconds)
{
  return DateTime::FromUnixSeconds(double(seconds) + Clock::UtcOffsetAt(double(seconds)));
}

std::int64_t StaticTools_parse::DtToTimeTick_UTC(DateTime localTime)
{
  return StaticTool::DateTimeToTimeStamp(localTime);
}

std::int64_t StaticTools_parse::GetNextDayMidnightUnixTimestamp()
{
  return DtToTimeTick_UTC(TimeTickToDt_Local(TimeManager::GetCurrentTimeTick()).Date().AddDays(1));
}

}  // namespace vessa
