#include "framework/TimeManager.h"

#include <algorithm>
#include <cmath>

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/TimeCenter.h"
#include "framework/events/Common.h"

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
  GameEventManager::SendEvent(GameEventType::NetTime_Update);
}

void TimeManager::StartTimeChecker()
{
  StopTimeChecker();
  DetermineTime();
  m_checker = Run(CheckEachSecond());
}

Routine TimeManager::CheckEachSecond()
{
  for (DateTime lastTime = m_curTime;;) {
    co_yield Seconds{1};
    ++m_onlineSeconds;
    DetermineTime();
    const bool isLater = GetDate() > lastTime.Date();
    if (isLater && IsExistDate(m_curTime))
      continue;
    if (isLater)
      EnterNewDay();
    lastTime = m_curTime;
  }
}

// The clock goes on when a listener fails.
template <class Step>
static void Announce(Step step)
{
  Log::Guard("The new day has met an error", step);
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
  Announce([] { GameEventManager::SendEvent(GameEventType::OnEnterTomorrow); });
  Announce([] { GameEventManager::SendEvent(GameEventType::AfterOnEnterTomorrow); });
}

bool TimeManager::IsExistDate(DateTime date) const
{
  return std::ranges::find(m_dates, date.Date()) != m_dates.end();
}

DateTime TimeManager::AddOffset(const std::string& key, int count)
{
  Preferences::Set(key, Preferences::Get(key) + count);
  DetermineTime();
  AppEventManager::SendEvent(AppEventType::GMTimeChanged);
  return m_curTime;
}

}  // namespace vessa
