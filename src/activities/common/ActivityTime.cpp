#include "activities/common/ActivityTime.h"

#include "activities/common/ActivityKinds.h"
#include "engine/Text.h"
#include "framework/GameUtil.h"

namespace vessa {

void ActivityTime::OnCreated()
{
  m_agent = &GetObject().GetOrAdd<CountDownAgent>();
  m_agent->m_actionPreSecond.Set(
      this, [this](TimeSpan rest) { GetObject().Get<Text>()->SetText(GameUtil::GetTimeShowStr(rest)); });
}

void ActivityTime::OnEnabled()
{
  if (const ActivityMemoryData* const data = ActivityKinds::Find(m_type))
    m_agent->SetEndTime(data->endDt);
}

}  // namespace vessa
