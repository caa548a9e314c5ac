#include "ui/effects/UIFlowLight.h"

#include "engine/base/Clock.h"

namespace vessa {

std::shared_ptr<Material> UIFlowLight::CreateMaterial()
{
  auto material = std::make_shared<Material>("Game/UI/UIFlowLight");
  material->SetNumber("_OffsetX", m_OffsetMinMax.x);
  return material;
}

void UIFlowLight::OnApply(Material& material)
{
  material.SetTexture("_FlowLightTex", m_FlowLightTex);
  material.SetNumber("_FlowLightMultiplier", m_FlowLightTex ? m_Multiplier : 0);
}

void UIFlowLight::Reset()
{
  m_sampler = m_waiting = 0;
  OnFrame();
}

void UIFlowLight::OnFrame()
{
  if (m_waiting > 0) {
    m_waiting -= Clock::FrameTime();
    return;
  }
  m_sampler += m_ScrollSpeedX * Clock::FrameTime();
  if (m_sampler > m_ScrollCurve.GetLength()) {
    m_sampler = 0;
    m_waiting = m_ScrollWaitInterval;
    return;
  }
  const float way = std::clamp(m_ScrollCurve.At(m_sampler), 0.0f, 1.0f);
  GetMaterial()->SetNumber("_OffsetX", Lerp(m_OffsetMinMax.x, m_OffsetMinMax.y, way));
}

std::shared_ptr<Material> UIFlowLightProcedural::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UIFlowLightProcedural");
}

void UIFlowLightProcedural::OnApply(Material& material)
{
  material.SetNumber("_FlowLightTweenFactor", m_TweenFactor);
  material.SetColor("_FlowLightColor", m_Color);
  material.SetNumber("_FlowLightRotateOffset", m_RotateOffset);
  material.SetNumber("_FlowLightSmooth", m_Smooth);
  material.SetNumber("_FlowLightOffsetX_1", m_layer1.offsetX);
  material.SetNumber("_FlowLightWidth_1", m_layer1.width);
  material.SetKeyword("USE_LAYER2", m_UseLayer2);
  material.SetNumber("_FlowLightOffsetX_2", m_UseLayer2 ? m_layer2.offsetX : 0);
  material.SetNumber("_FlowLightWidth_2", m_UseLayer2 ? m_layer2.width : 0);
  material.SetKeyword("USE_BLEND_ADD", m_UseBlendAdd);
}

void UIFlowLightProcedural::ChangeAmountFactor(float factor)
{
  m_TweenFactor = factor;
  if (GetMaterial())
    GetMaterial()->SetNumber("_FlowLightTweenFactor", factor);
}

std::shared_ptr<Material> UIFlowLightProceduralOverlay::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UIFlowLightProceduralOverlay");
}

void UIFlowLightProceduralOverlay::OnApply(Material& material)
{
  UIFlowLightProcedural::OnApply(material);
  WriteCorners(material, GetObject(), m_cornerInfo, m_cornerPosInfo);
}

}  // namespace vessa
