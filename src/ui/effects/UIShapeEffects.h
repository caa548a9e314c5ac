#pragma once

#include "ui/effects/BaseUIShaderEffect.h"

// Effects that show only a part of their object's graphic
namespace vessa {

// Shows a slice of the graphic, like a piece of pie. The start angle (clockwise from the top) and the size of
// the slice are shares of a full turn.
class UIFillAmount : public BaseUIShaderEffect {
public:
  void SetAmount(float start, float fill);
  float GetStartAmount() const { return m_startAmount; }
  float GetFillAmount() const { return m_fillAmount; }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_startAmount = 0;
  float m_fillAmount = 1;

  REFLECT_FIELDS_FROM(UIFillAmount, BaseUIShaderEffect, m_startAmount, m_fillAmount)
};

// Shows a circle around the element's middle, or with m_inversion everything outside of the circle. The
// radius is a share of the element's size.
class CircleImage : public BaseUIShaderEffect {
public:
  // With the largest radius, the circle reaches the element's corners.
  void SetRadius(float radius) { Set(m_radius, std::clamp(radius, 0.0f, 0.708f)); }
  float GetRadius() const { return m_radius; }
  void SetSmooth(float smooth) { Set(m_smooth, std::clamp(smooth, 0.0f, 0.01f)); }
  float GetSmooth() const { return m_smooth; }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_radius = 0.495f;
  float m_smooth = 0.005f;
  bool m_inversion = false;

  REFLECT_FIELDS_FROM(CircleImage, BaseUIShaderEffect, m_radius, m_smooth, m_inversion)
};

// Rectangle of the hole in a UIMask.
struct RectMaskInfo {
  float left = 0, right = 1, up = 1, down = 0;
};
REFLECT(RectMaskInfo, left, right, up, down)

// Layer that covers the whole screen except for a rectangular hole. By default, touches inside the hole pass
// through.
class UIMask : public BaseUIShaderEffect, public TouchFilter {
public:
  void SetRectMask(float left, float right, float up, float down)
  {
    Set(m_RectMask, {left, right, up, down});
  }
  bool m_FullRaycastLocationValid = false;  // whether touches inside the hole are blocked as well

  bool TakesTouch(Vec2 screenPoint) override;

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  RectMaskInfo m_RectMask;  // edges of the hole, in shares of the screen size

  REFLECT_FIELDS_FROM(UIMask, BaseUIShaderEffect, m_RectMask, m_FullRaycastLocationValid)
};

}  // namespace vessa
