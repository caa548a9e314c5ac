#pragma once

#include "ui/effects/BaseUIShaderEffect.h"

// Change the letters of the text beside them.
namespace vessa {

// Sets them on a circle: its top is the middle of the element. A radius below 0 hangs them into its lower
// half.
class CircleText : public Component, public MeshEffect {
public:
  void SetRadius(int radius);
  void ChangeMesh(Mesh& mesh) override;

private:
  int m_radius = 100;
  float m_spaceCoff = 1;  // the distance of the letters, by their own

  REFLECT_FIELDS(CircleText, m_radius, m_spaceCoff)
};

// Sets them on a circle whose centre lies so far below them, for titles on banners. The text stays in the
// middle of its height.
class CircleText_pro : public Component, public MeshEffect {
public:
  void ChangeMesh(Mesh& mesh) override;

private:
  float m_CenterY = 1400;

  REFLECT_FIELDS(CircleText_pro, m_CenterY)
};

// Draws a line around them. After CircleText in the list of components it follows their turns.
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
