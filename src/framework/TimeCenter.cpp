#include "framework/TimeCenter.h"

#include "engine/Clock.h"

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

double TimeCenter::GetUnixTime() const
{
  return m_originUnixTime + Clock::RealTime() - m_originRealTime;
}

DateTime TimeCenter::TimeValue() const
{
  const double now = GetUnixTime();
  return DateTime::FromUnixSeconds(now + Clock::UtcOffsetAt(now));
}

}  // namespace vessa
