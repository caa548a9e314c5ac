#include "app/Panel_BaseLoading.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace vessa {

void Panel_BaseLoading::OnAfterShow(UIWindowContextData*)
{
  m_isRunning = true;
  m_progress = 0;
  m_targetProgress = 0;
  m_curProgressSpeed = 2;
}

void Panel_BaseLoading::OnUpdate()
{
  // topSpeed: percent per second, gain: added to the speed in each frame
  constexpr float topSpeed = 75, gain = 2;
  if (!m_isRunning)
    return;
  if (m_progress < m_targetProgress)
    m_progress = std::min(m_targetProgress, m_progress + Clock::FrameTime() * m_curProgressSpeed);
  m_curProgressSpeed = std::min(topSpeed, m_curProgressSpeed + gain);
  SetPercent(m_progress);
  if (m_progress >= 100) {
    m_isRunning = false;
    OnFinishProgress();
  }
}

void Panel_BaseLoading::OnFinishProgress()
{
  if (onProgressFinishHandler)
    onProgressFinishHandler();
}

void Panel_BaseLoading::OnAfterHide(UIWindowContextData*)
{
  m_isRunning = false;
  onProgressFinishHandler = nullptr;
}

}  // namespace vessa
