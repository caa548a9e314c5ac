#include "activities/common/ActivityMemoryData.h"

#include "framework/TimeManager.h"

namespace vessa {

bool ActivityMemoryData::HasStarted() const
{
  const TimeManager* const clock = TimeManager::Instance();
  return clock && clock->GetTime() >= GetPlayStart();
}

void ActivityMemoryData::Store() {}

}  // namespace vessa
