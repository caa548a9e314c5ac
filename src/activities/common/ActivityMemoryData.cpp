/*
 * Compares an event's times with the clock and hands its record on for saving.
 */
#include "activities/common/ActivityMemoryData.h"

#include "activities/common/CommonActivityDataProxy.h"
#include "framework/time/TimeManager.h"

namespace vessa {

bool ActivityMemoryData::HasStarted() const
{
  const TimeManager* const clock = TimeManager::Instance();
  return clock && clock->GetTime() >= GetPlayStart();
}

bool ActivityMemoryData::IsRunning() const
{
  // HasStarted() must come before the last test, because it also checks that the clock exists. The
  // moment endDt itself no longer counts.
  return isOpen && HasStarted() && TimeManager::Instance()->GetTime() < endDt;
}

void ActivityMemoryData::Store(std::function<void()> onWritten)
{
  if (CommonActivityDataProxy* const activities = CommonActivityDataProxy::Get())
    activities->Store(*this, std::move(onWritten));
  // Raised even if there is no proxy.
  onStored.Raise();
}

}  // namespace vessa
