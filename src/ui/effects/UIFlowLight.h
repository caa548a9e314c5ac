#pragma once

#include "ui/effects/UICornerRadius.h"

// Lights that move across their object's graphic
namespace vessa {

// Moves a picture of light across the graphic, again and again.
class UIFlowLight : public BaseUIShaderEffect {
public:
  void Reset();
  void SetFlowLightTex(std::shared_ptr<Texture> texture) { Set(m_FlowLightTex, std::move(texture)); }
  // Sets the pause between two crossings.
  void SetScrollWaitInterval(float seconds) { m_ScrollWaitInterval = seconds; }
  float GetScrollWaitInterval() const { return m_ScrollWaitInterval; }

  void OnFrame() override;

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  std::shared_ptr<Texture> m_FlowLightTex;
  float m_Multiplier = 1;
  float m_ScrollSpeedX = 1;
  // Maps time to the light's progress from the first offset to the second.
  Curve m_ScrollCurve{{{0, 0}, {1, 1}}};
  Vec2 m_OffsetMinMax{-1, 1};  // first and last position of the light, in widths of the element
  float m_ScrollWaitInterval = 0.5f;
  float m_sampler = 0;  // time on m_ScrollCurve that has been reached
  float m_waiting = 0;

  REFLECT_FIELDS_FROM(UIFlowLight, BaseUIShaderEffect, m_FlowLightTex, m_Multiplier, m_ScrollSpeedX,
                      m_ScrollCurve, m_OffsetMinMax, m_ScrollWaitInterval)
};

// A band of light. Its position and width are shares of the element's width.
struct FlowLightLayerInfo {
  float offsetX = 0;
  float width = 0.05f;
};
REFLECT(FlowLightLayerInfo, offsetX, width)

// One or two slanted bands of light. They only move when other code changes the tween factor.
class UIFlowLightProcedural : public BaseUIShaderEffect {
public:
  // Moves the light. At 0 it hasn't reached the element yet, at 1 it has left the element.
  void SetTweenFactor(float factor) { Set(m_TweenFactor, factor); }
  float GetTweenFactor() const { return m_TweenFactor; }
  // Sets the tween factor and writes it to the material at once, instead of just before the UI is drawn.
  void ChangeAmountFactor(float factor);
  void SetLightColor(const StyleColor& color) { Set(m_Color, color); }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_TweenFactor = 0;
  StyleColor m_Color = Color{1, 1, 1, 0.8f};
  // how far the upper end of a band is ahead of its lower end, in widths of the element
  float m_RotateOffset = 0.5f;
  float m_Smooth = 0.03f;
  bool m_UseBlendAdd = false;
  bool m_UseLayer2 = false;
  FlowLightLayerInfo m_layer1, m_layer2;

  REFLECT_FIELDS_FROM(UIFlowLightProcedural, BaseUIShaderEffect, m_TweenFactor, m_Color, m_RotateOffset,
                      m_Smooth, m_UseBlendAdd, m_UseLayer2, m_layer1, m_layer2)
};

// Draws only the light and not the graphic, within round corners. Lies over a button or a card.
class UIFlowLightProceduralOverlay : public UIFlowLightProcedural {
public:
  void SetCorners(const CornerInfo& corners) { Set(m_cornerInfo, corners); }
  void SetCornerPos(const CornerPosInfo& corners) { Set(m_cornerPosInfo, corners); }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  CornerInfo m_cornerInfo;
  CornerPosInfo m_cornerPosInfo;

  REFLECT_FIELDS_FROM(UIFlowLightProceduralOverlay, UIFlowLightProcedural, m_cornerInfo, m_cornerPosInfo)
};

}  // namespace vessa
