#include "ui/effects/AwardAnimation.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"

namespace vessa {

void AwardAnimation::OnCreated()
{
  m_delayTime = Lerp(m_delayFactor.x, m_delayFactor.y, Random::Range(0.0f, 1.0f));
}

void AwardAnimation::OnEnabled()
{
  m_light->ChangeAmountFactor(m_animationFactor.x);
  if (m_particleObj)
    m_particleObj->SetActive(false);
}

void AwardAnimation::OnFrame()
{
  m_timer += Clock::FrameTime();
  if (m_timer <= m_delayTime)
    return;
  const float round = m_animationPart0Time + m_animationPart1Time + m_intervalTime;
  const float time = std::fmod(m_timer - m_delayTime, std::max(round, 0.01f));
  const bool isCrossing = time < m_animationPart0Time;
  const bool isShining = !isCrossing && time < m_animationPart1Time;
  const float way = isCrossing ? time / m_animationPart0Time : isShining ? 1 : 0;
  m_light->ChangeAmountFactor(Lerp(m_animationFactor.x, m_animationFactor.y, way));
  if (m_particleObj)
    m_particleObj->SetActive(isShining);
}

}  // namespace vessa
