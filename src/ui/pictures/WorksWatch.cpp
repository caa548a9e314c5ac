#include "ui/pictures/WorksWatch.h"

#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "framework/events/Common.h"

namespace vessa {

WorksWatch::State WorksWatch::Look()
{
  return {DataHelper::GetWorksRevision(), DataHelper::GetDate(), UIConfigHelper::GetHideColoredSwitch()};
}

void WorksWatch::OnCreated()
{
  m_seen = Look();
  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &WorksWatch::OnNewDay);
}

void WorksWatch::OnFrame()
{
  const State now = Look();
  if (std::exchange(m_seen, now) != now)
    onChanged.Raise();
}

}  // namespace vessa
