#include "ui/effects/UIShapeEffects.h"

#include <algorithm>

#include "engine/app/Application.h"

namespace vessa {

void UIFillAmount::SetAmount(float start, float fill)
{
  Set(m_startAmount, std::clamp(start, 0.0f, 1.0f));
  Set(m_fillAmount, std::clamp(fill, 0.0f, 1.0f));
}

std::shared_ptr<Material> UIFillAmount::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/FillAmount");
}

void UIFillAmount::OnApply(Material& material)
{
  material.SetNumber("_StartAmount", m_startAmount);
  material.SetNumber("_FillAmount", m_fillAmount);
}

std::shared_ptr<Material> CircleImage::CreateMaterial()
{
  return std::make_shared<Material>("UI/Circle");
}

void CircleImage::OnApply(Material& material)
{
  material.SetNumber("_Radius", m_radius);
  material.SetNumber("_Smooth", m_smooth);
  material.SetNumber("_Inversion", m_inversion ? 1 : -1);
  material.SetNumber("_OffsetW", m_inversion ? 0 : 1);
}

bool UIMask::TakesTouch(Vec2 screenPoint)
{
  const Vec2 at = screenPoint / Application::GetScreenSize();
  const RectMaskInfo& hole = m_RectMask;
  return m_FullRaycastLocationValid || at.x <= hole.left || at.x >= hole.right || at.y <= hole.down ||
         at.y >= hole.up;
}

std::shared_ptr<Material> UIMask::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UIMask");
}

void UIMask::OnApply(Material& material)
{
  material.SetVector("_RectMask", {m_RectMask.left, m_RectMask.right, m_RectMask.up, m_RectMask.down});
}

}  // namespace vessa
