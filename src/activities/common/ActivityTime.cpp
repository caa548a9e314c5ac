#include "activities/common/ActivityTime.h"

#include "activities/common/ActivityKinds.h"

namespace vessa {

void ActivityTime::OnEnabled()
{
  CountDownComp::OnEnabled();
  if (const ActivityMemoryData* const data = ActivityKinds::Find(m_type))
    SetEndTime(data->endDt);
}

}  // namespace vessa
