#pragma once

#include "ui/effects/BaseUIShaderEffect.h"

// Effects on the letters of a text
namespace vessa {

// Sets the letters on a circle whose top is the middle of the element. With a negative radius they stand on
// the lower half of a circle.
class CircleText : public Component, public MeshEffect {
public:
  void SetRadius(int radius);
  void ChangeMesh(Mesh& mesh) override;

private:
  int m_radius = 100;
  float m_spaceCoff = 1;  // factor for the distance between letters

  REFLECT_FIELDS(CircleText, m_radius, m_spaceCoff)
};

// Bends the text into an arc around a point about m_CenterY below it, for titles on banners. The text's
// vertical middle stays where it is.
class CircleText_pro : public Component, public MeshEffect {
public:
  void ChangeMesh(Mesh& mesh) override;

private:
  float m_CenterY = 1400;

  REFLECT_FIELDS(CircleText_pro, m_CenterY)
};

// Draws an outline around the letters.
class OutlineEx : public BaseUIShaderEffect {
public:
  void SetOutlineColor(const StyleColor& color) { Set(m_outlineColor, color); }
  void ChangeMesh(Mesh& mesh) override;

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_outlineWidth = 1.5f;
  StyleColor m_outlineColor = Color{0, 0, 0, 1};
  Vec2 m_widthInTexture;

  REFLECT_FIELDS_FROM(OutlineEx, BaseUIShaderEffect, m_outlineWidth, m_outlineColor)
};

}  // namespace vessa
