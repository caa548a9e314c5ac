#include "framework/time/TimeCenter.h"

#include "engine/base/Clock.h"
#include "framework/time/TimeOffsets.h"

namespace vessa {

void TimeCenter::OnInit()
{
  SetOrigin(Clock::DeviceTime());
}

void TimeCenter::UpdateTime(std::uint64_t utcTime)
{
  if (utcTime != 0)
    SetOrigin(double(utcTime));
}

void TimeCenter::SetOrigin(double unixTime)
{
  m_originUnixTime = unixTime;
  m_originRealTime = Clock::RealTime();
}

double TimeCenter::GetTrueUnixTime() const
{
  return m_originUnixTime + Clock::RealTime() - m_originRealTime;
}

double TimeCenter::GetUnixTime() const
{
  return GetTrueUnixTime() + TimeOffsets::GetSeconds();
}

DateTime TimeCenter::TimeValue() const
{
  const double now = GetUnixTime();
  return DateTime::FromUnixSeconds(now + Clock::UtcOffsetAt(now));
}

}  // namespace vessa
