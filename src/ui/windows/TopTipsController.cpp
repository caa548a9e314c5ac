#include "ui/windows/TopTipsController.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "ui/screen/UIConst.h"

namespace vessa {

static constexpr float designHeight = 100;
static constexpr float designAniTime = 0.3f;
static constexpr double coolDownTime = 10;

void TopTipsController::OnInit()
{
  m_maxHeight = designHeight + UIConst::GetIphoneXDistanceIfNeed();
  m_preShowTime = -coolDownTime;
  m_aniRect->SetHeight(0);
}

void TopTipsController::OpenTopTips(const std::string& text, bool ignoreCD)
{
  const bool isOpening = m_onAni && m_targetHeight > 0;
  if (isOpening || (!ignoreCD && Clock::GameTime() - m_preShowTime < coolDownTime))
    return;
  m_targetHeight = m_maxHeight;
  m_onAni = true;
  m_topTipsText->SetText(text);
  GetObject().SetActive(true);
}

void TopTipsController::CloseTopTips()
{
  m_targetHeight = 0;
  m_onAni = true;
}

void TopTipsController::CloseTopTipsImmediately()
{
  if (!GetObject().IsActive())
    return;
  m_onAni = false;
  ShowHeight(0);
  NoteClosed();
}

void TopTipsController::OnFrame()
{
  if (!m_onAni)
    return;
  const float step = m_maxHeight / designAniTime * Clock::FrameTime();
  const float way = m_targetHeight - m_currentHeight;
  ShowHeight(std::abs(way) <= step ? m_targetHeight : m_currentHeight + std::copysign(step, way));
  m_onAni = m_currentHeight != m_targetHeight;
  if (m_currentHeight == 0 && !m_onAni)
    NoteClosed();
}

void TopTipsController::ShowHeight(float height)
{
  m_currentHeight = height;
  m_aniRect->SetHeight(height);
  m_actionOnTopTipsValueChange.Raise(height / m_maxHeight);
}

void TopTipsController::NoteClosed()
{
  m_preShowTime = Clock::GameTime();
  GetObject().SetActive(false);
}

}  // namespace vessa
