#include "framework/time/TimeManager.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/time/TimeCenter.h"
#include "framework/time/TimeOffsets.h"
#include "framework/tools/StaticTool.h"

namespace vessa {

void TimeManager::OnInit()
{
  TimeCenter::Instance()->Init();
  StartTimeChecker();
  Subscribe(GameResponse::Common::RequestDetermineTime, &TimeManager::DetermineTime);
  Subscribe(Application::onPause, &TimeManager::OnPause);
}

void TimeManager::OnPause(bool paused)
{
  if (!paused)
    DetermineTime();
}

std::int64_t TimeManager::GetCurrentTimeTick()
{
  const TimeManager* const manager = Instance();
  return manager ? manager->m_curUnixTime : 0;
}

void TimeManager::DetermineTime()
{
  if (const TimeCenter* const center = TimeCenter::Instance()) {
    m_curTime = center->TimeValue();
    m_curUnixTime = std::int64_t(std::floor(center->GetUnixTime()));
  }
}

void TimeManager::UpdateTime(std::uint64_t utcTime)
{
  if (utcTime == 0)
    return;
  TimeCenter::Instance()->UpdateTime(utcTime);
  DetermineTime();
  if (std::exchange(m_isNetTime, true))
    return;
  const UpdateNetTimeArgs args;
  GameResponse::Common::onUpdateNetTime.Raise(args);
  GameResponse::Common::onAfterUpdateNetTime.Raise(args);
  eventOf<GameEventType::NetTime_Update>.Raise();
}

void TimeManager::StartTimeChecker()
{
  StopTimeChecker();
  DetermineTime();
  m_checker = Run(CheckEachSecond());
}

Routine TimeManager::CheckEachSecond()
{
  for (m_checkedTime = m_curTime;;) {
    co_yield Seconds{1};
    ++m_onlineSeconds;
    DetermineTime();
    CheckDay();
  }
}

void TimeManager::CheckDay()
{
  const bool isLater = GetDate() > m_checkedTime.Date();
  if (isLater && IsExistDate(m_curTime))
    return;
  if (isLater)
    EnterNewDay();
  m_checkedTime = m_curTime;
}

// Runs one step of the change to a new day. Exceptions are logged, so that the clock keeps running.
template <class Step>
static void Announce(Step step)
{
  Log::Guard("Error while starting a new day", step);
}

void TimeManager::EnterNewDay()
{
  Announce([] { GameResponse::Common::onPreEnterTomorrow.Raise({}); });
  RecordDate(m_curTime);
  Announce([this] { ScreenOpeners::CheckActiveDay(m_curTime); });
  m_onlineSeconds = 0;
  const EnterTomorrowArgs args{.nowTime = m_curTime};
  Announce([&] { GameResponse::Common::onEnterTomorrow.Raise(args); });
  Announce([&] { GameResponse::Common::onAfterEnterTomorrow.Raise(args); });
  Announce([] { eventOf<GameEventType::OnEnterTomorrow>.Raise(); });
  Announce([] { eventOf<GameEventType::AfterOnEnterTomorrow>.Raise(); });
}

bool TimeManager::IsExistDate(DateTime date) const
{
  return std::ranges::find(m_dates, date.Date()) != m_dates.end();
}

// Moves the clock by whole days. Keeps the time of day, even if daylight saving time begins or ends in
// between.
DateTime TimeManager::AddDateCount(int count)
{
  const std::int64_t target = StaticTool::DateTimeToTimeStamp(m_curTime.AddDays(count));
  TimeOffsets::Add(TimeOffsets::days, count);
  TimeOffsets::Add(TimeOffsets::seconds, int(target - m_curUnixTime - count * 86400LL));
  return TellMoved();
}

DateTime TimeManager::AddHourCount(int count)
{
  TimeOffsets::Add(TimeOffsets::hours, count);
  return TellMoved();
}

DateTime TimeManager::AddMinCount(int count)
{
  TimeOffsets::Add(TimeOffsets::minutes, count);
  return TellMoved();
}

DateTime TimeManager::SetTime(DateTime time)
{
  TimeOffsets::Set(double(StaticTool::DateTimeToTimeStamp(time)) - TimeCenter::Instance()->GetTrueUnixTime());
  return TellMoved();
}

DateTime TimeManager::SetTrueTime()
{
  TimeOffsets::Set(0);
  return TellMoved();
}

DateTime TimeManager::TellMoved()
{
  const DateTime before = m_curTime;
  DetermineTime();
  eventOf<AppEventType::GMTimeChanged>.Raise();
  if (m_curTime < before) {
    std::erase_if(m_dates, [this](DateTime date) { return date > m_curTime; });
    m_checkedTime = m_curTime;
  }
  CheckDay();
  return m_curTime;
}

}  // namespace vessa
