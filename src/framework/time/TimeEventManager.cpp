#include "framework/time/TimeEventManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "framework/events/Common.h"

namespace vessa {

void TimeEventManager::OnInit()
{
  RegistLoopTimer(AppEventType::Tick_Second, 1000);
  RegistLoopTimer(AppEventType::Tick_HalfSecond, 500);
}

void TimeEventManager::RegistLoopTimer(AppEventType eventType, float milliseconds)
{
  const LoopTimer timer{eventType, milliseconds, milliseconds};
  const auto present = std::ranges::find(m_timers, eventType, &LoopTimer::eventType);
  if (present == m_timers.end())
    m_timers.push_back(timer);
  else
    *present = timer;
}

void TimeEventManager::RemoveLoopTimer(AppEventType eventType)
{
  const auto present = std::ranges::find(m_timers, eventType, &LoopTimer::eventType);
  if (present != m_timers.end())
    m_timers.erase(present);
}

static void Send(AppEventType eventType)
{
  AppEventManager::SendEvent(eventType);
  if (eventType == AppEventType::Tick_Second)
    GameResponse::Common::onSecondTick.Raise();
}

void TimeEventManager::DelayProc(AppEventType eventType, int milliseconds)
{
  After(milliseconds / 1000.0f, [eventType] { Send(eventType); });
}

TimeEventManager::LoopTimer* TimeEventManager::FindDue()
{
  const auto due = std::ranges::find_if(m_timers, [](const LoopTimer& timer) {
    return timer.left < 0 && timer.lastFrame != Clock::FrameNumber();
  });
  return due == m_timers.end() ? nullptr : &*due;
}

void TimeEventManager::OnFrame()
{
  for (LoopTimer& timer : m_timers)
    timer.left -= Clock::FrameTime() * 1000;
  // Searches the timers again after each event, because listeners can add and remove timers.
  while (LoopTimer* const timer = FindDue()) {
    timer->left += timer->period;
    timer->lastFrame = Clock::FrameNumber();
    Send(timer->eventType);
  }
}

}  // namespace vessa
