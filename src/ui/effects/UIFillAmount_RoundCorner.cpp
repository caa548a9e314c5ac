#include "ui/effects/UIFillAmount_RoundCorner.h"

namespace vessa {

std::shared_ptr<Material> UIFillAmount_RoundCorner::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/FillAmount_RoundCorner");
}

void UIFillAmount_RoundCorner::OnApply(Material& material)
{
  constexpr float room = 0.98f;  // leaves room for the smooth edge
  material.SetNumber("_StartAmount", m_startAmount);
  material.SetNumber("_FillAmount", m_fillAmount);
  material.SetNumber("_OuterRadius", room * m_outerRadius);
  material.SetNumber("_InnerRadius", room * m_innerRadius);
  material.SetNumber("_EPS", m_smooth);
}

}  // namespace vessa
