#include "ui/texts/CountDownAgent.h"

#include "framework/GameEvents.h"
#include "framework/time/TimeManager.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

void CountDownAgent::SetEndTime(DateTime endTime)
{
  m_endTime = endTime;
  m_inCountDown = true;
  CheckTime();
}

void CountDownAgent::OnEnabled()
{
  SubscribeWhileShown(eventOf<AppEventType::Tick_HalfSecond>, &CountDownAgent::OnTick);
  CheckTime();
}

void CountDownAgent::CheckTime()
{
  const TimeManager* const clock = TimeManager::Instance();
  if (!m_inCountDown || !clock)
    return;
  const TimeSpan rest = m_endTime - clock->GetTime();
  m_inCountDown = rest.TotalSeconds() > 0;
  ShowTimeTxt(rest);
}

void BaseCountDownComp::OnInit()
{
  m_countDownAgent = &m_countDownTxt->GetObject().GetOrAdd<CountDownAgent>();
  m_countDownAgent->m_actionPreSecond.Set(this, [this](TimeSpan timeSpan) { ShowConutTxt(timeSpan); });
}

void BaseCountDownComp::ShowConutTxt(TimeSpan timeSpan)
{
  m_countDownTxt->SetText(GetTimeShowStr(timeSpan));
}

std::string BaseCountDownComp::GetTimeShowStr(TimeSpan timeSpan) const
{
  return GameUtil::GetTimeShowStr(timeSpan);
}

}  // namespace vessa
