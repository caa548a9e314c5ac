#include "activities/common/CountDownComp.h"

#include "engine/scene/SceneObject.h"
#include "framework/time/TimeManager.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

void CountDownComp::OnCreated()
{
  if (m_clock)
    m_clock->completeHandler.Set(this, [this] { m_clock->Play("rotate", true); });
}

void CountDownComp::OnEnabled()
{
  if (m_clock)
    m_clock->PlayOnce("start");
}

void CountDownComp::SetEndTime(DateTime end, ToText text)
{
  m_toText = std::move(text);
  m_isRunning = false;
  CountDownAgent& agent = GetObject().GetOrAdd<CountDownAgent>();
  agent.m_actionPreSecond.Set(this, [this](TimeSpan rest) { Show(rest); });
  agent.SetEndTime(end);
  const TimeManager* const clock = TimeManager::Instance();
  m_isRunning = clock && clock->GetTime() < end;
}

void CountDownComp::Show(TimeSpan rest)
{
  Text& text = m_timeTxt ? *m_timeTxt : *GetObject().Get<Text>();
  const std::string shown = m_toText ? m_toText(rest) : GameUtil::GetTimeShowStr(rest);
  text.SetText(shown);
  // Texts that change each second, such as "59m 1s" or "23:59:59", get digits of equal width, so that they
  // don't jitter.
  text.SetEvenDigits(rest.TotalHours() <= 1 || shown.find(':') != shown.npos);
  if (rest.TotalSeconds() > 0 || !m_isRunning)
    return;
  m_isRunning = false;
  onEnd.Raise();
}

}  // namespace vessa
