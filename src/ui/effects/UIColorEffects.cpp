#include "ui/effects/UIColorEffects.h"

namespace vessa {

void UIHSV::SetHsvColor(const HSVColor& color)
{
  m_Hue = color.H;
  m_Saturation = color.S;
  m_Value = color.V;
  m_ColorAddition = color.colorAddition;
  MarkDirty();
}

std::shared_ptr<Material> UIHSV::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UIHSV");
}

void UIHSV::OnApply(Material& material)
{
  material.SetNumber("_H", m_Hue);
  material.SetNumber("_S", m_Saturation);
  material.SetNumber("_V", m_Value);
  material.SetNumber("_ColorAddition", m_ColorAddition);
}

std::shared_ptr<Material> UIToColor::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UIToColor");
}

void UIToColor::OnApply(Material& material)
{
  material.SetColor("_ToColor", m_TargetColor);
  material.SetNumber("_ToColorAmount", m_Amount);
}

std::shared_ptr<Material> UIDiffuseOverlay::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UIDiffuseOverlay");
}

void UIDiffuseOverlay::OnApply(Material& material)
{
  material.SetTexture("_OverlayTex", m_OverlayTex);
  material.SetVector("_CenterPos", {m_CenterNormalizedPos.x, m_CenterNormalizedPos.y, 0, 0});
  material.SetNumber("_Amount", m_Amount);
}

void UIColorReplacement::OnCreated()
{
  BaseUIShaderEffect::OnCreated();
  if (m_ColorReplacementTex)
    SetReplacement({m_Enable, m_ColorReplacementTex});
}

void UIColorReplacement::SetReplacement(const ColorReplacementInfo& replacement)
{
  if (UICornerRadius* const other = GetOther())
    return other->SetColorReplacement(replacement);
  Set(m_Enable, replacement.enable);
  Set(m_ColorReplacementTex, replacement.texture);
}

ColorReplacementInfo UIColorReplacement::GetReplacement() const
{
  const UICornerRadius* const other = GetOther();
  return other ? other->GetColorReplacement() : ColorReplacementInfo{m_Enable, m_ColorReplacementTex};
}

std::shared_ptr<Material> UIColorReplacement::CreateMaterial()
{
  return GetOther() ? nullptr : std::make_shared<Material>("Game/UI/UIColorReplacement");
}

void UIColorReplacement::OnApply(Material& material)
{
  material.SetKeyword("USE_COLOR_REPLACEMENT", m_Enable);
  material.SetTexture("_ColorReplacementTex", m_ColorReplacementTex);
}

}  // namespace vessa
