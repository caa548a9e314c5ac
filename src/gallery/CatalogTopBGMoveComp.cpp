#include "gallery/CatalogTopBGMoveComp.h"

namespace vessa {

static constexpr float slideTime = 1.0f / 6;

void CatalogTopBGMoveComp::SetBgShowOrHide(bool show)
{
  if (std::exchange(m_showFixedShadowBg, show) == show)
    return;
  m_slide.Kill();
  m_slide = Tween(0, 1, slideTime, [this](float progress) { Place(progress); }).SetEase(Ease::Linear);
}

void CatalogTopBGMoveComp::OnEnabled()
{
  m_slide.Kill();
  Place(1);
}

void CatalogTopBGMoveComp::Place(float progress)
{
  const float height = m_moveContent->GetRect().height;
  m_moveContent->SetPosition(
      {m_moveContent->GetPosition().x, -height * (m_showFixedShadowBg ? 1 - progress : progress)});
}

}  // namespace vessa
