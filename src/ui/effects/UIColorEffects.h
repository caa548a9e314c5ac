#pragma once

#include "framework/tools/HSVColor.h"
#include "ui/effects/UICornerRadius.h"

// Effects that change the colours of their object's graphic. All values range from 0 to 1.
namespace vessa {

// Changes the hue, saturation and brightness of a graphic.
class UIHSV : public BaseUIShaderEffect {
public:
  void SetHue(float hue) { SetHsvColor({hue, m_Saturation, m_Value, m_ColorAddition}); }
  void SetSaturation(float saturation) { SetHsvColor({m_Hue, saturation, m_Value, m_ColorAddition}); }
  void SetValue(float value) { SetHsvColor({m_Hue, m_Saturation, value, m_ColorAddition}); }
  void SetColorAddition(float addition) { SetHsvColor({m_Hue, m_Saturation, m_Value, addition}); }
  void SetHsvColor(const HSVColor& color);
  HSVColor GetHsvColor() const { return {m_Hue, m_Saturation, m_Value, m_ColorAddition}; }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_Hue = 1;         // rotation around the colour circle; 1 is a full turn
  float m_Saturation = 1;  // factor for the graphic's own saturation
  float m_Value = 1;
  float m_ColorAddition = 0;  // amount of white that is added

  REFLECT_FIELDS_FROM(UIHSV, BaseUIShaderEffect, m_Hue, m_Saturation, m_Value, m_ColorAddition)
};

// Blends a graphic towards a single colour. Transparent parts stay transparent.
class UIToColor : public BaseUIShaderEffect {
public:
  void SetAmount(float amount) { Set(m_Amount, amount); }
  float GetAmount() const { return m_Amount; }
  void SetTargetColor(const StyleColor& color) { Set(m_TargetColor, color); }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_Amount = 0;
  StyleColor m_TargetColor;

  REFLECT_FIELDS_FROM(UIToColor, BaseUIShaderEffect, m_Amount, m_TargetColor)
};

// Lets another picture spread over the graphic, starting at one point.
class UIDiffuseOverlay : public BaseUIShaderEffect {
public:
  void SetAmount(float amount) { Set(m_Amount, amount); }
  float GetAmount() const { return m_Amount; }
  void SetOverlayTex(std::shared_ptr<Texture> texture) { Set(m_OverlayTex, std::move(texture)); }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  std::shared_ptr<Texture> m_OverlayTex;
  Vec2 m_CenterNormalizedPos{0.5f, 0.5f};
  float m_Amount = 0;

  REFLECT_FIELDS_FROM(UIDiffuseOverlay, BaseUIShaderEffect, m_OverlayTex, m_CenterNormalizedPos, m_Amount)
};

// Recolours a graphic: a texture gives the new colour for each brightness, with the darkest at its left edge.
// If the object has a UICornerRadius, that component does the work.
class UIColorReplacement : public BaseUIShaderEffect {
public:
  void SetReplacement(const ColorReplacementInfo& replacement);
  ColorReplacementInfo GetReplacement() const;

  void OnCreated() override;

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  UICornerRadius* GetOther() const { return GetObject().Get<UICornerRadius>(); }

  bool m_Enable = true;
  std::shared_ptr<Texture> m_ColorReplacementTex;

  REFLECT_FIELDS_FROM(UIColorReplacement, BaseUIShaderEffect, m_Enable, m_ColorReplacementTex)
};

}  // namespace vessa
