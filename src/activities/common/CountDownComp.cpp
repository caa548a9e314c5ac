#include "activities/common/CountDownComp.h"

#include "engine/SceneObject.h"
#include "framework/GameUtil.h"

namespace vessa {

void CountDownComp::OnCreated()
{
  m_agent = &GetObject().GetOrAdd<CountDownAgent>();
  m_agent->m_actionPreSecond.Set(this, [this](TimeSpan rest) { Show(rest); });
}

void CountDownComp::SetEndTime(DateTime end, ToText text)
{
  m_toText = std::move(text);
  m_isRunning = true;
  m_agent->SetEndTime(end);
}

void CountDownComp::Show(TimeSpan rest)
{
  m_timeTxt->SetText(m_toText ? m_toText(rest) : GameUtil::GetTimeShowStr(rest));
  if (rest.TotalSeconds() <= 0 && std::exchange(m_isRunning, false))
    onEnd.Raise();
}

}  // namespace vessa
