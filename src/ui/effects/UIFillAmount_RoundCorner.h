#pragma once

#include <algorithm>

#include "ui/effects/BaseUIShaderEffect.h"

namespace vessa {

// Draws a graphic as a ring with round ends, clockwise from the top. All values range from 0 to 1. The radii
// are shares of half the element's size, and the inner radius must be smaller than the outer one.
class UIFillAmount_RoundCorner : public BaseUIShaderEffect {
public:
  void SetAmount(float start, float fill)
  {
    Set(m_startAmount, std::clamp(start, 0.0f, 1.0f));
    Set(m_fillAmount, std::clamp(fill, 0.0f, 1.0f));
  }
  void SetFillAmount(float fill) { SetAmount(m_startAmount, fill); }
  float GetFillAmount() const { return m_fillAmount; }
  void SetRadius(float outer, float inner)
  {
    Set(m_outerRadius, std::clamp(outer, 0.0f, 1.0f));
    Set(m_innerRadius, std::clamp(inner, 0.0f, 1.0f));
  }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_startAmount = 0;
  float m_fillAmount = 1;
  float m_outerRadius = 1;
  float m_innerRadius = 1;
  float m_smooth = 0.02f;

  REFLECT_FIELDS_FROM(UIFillAmount_RoundCorner, BaseUIShaderEffect, m_startAmount, m_fillAmount,
                      m_outerRadius, m_innerRadius, m_smooth)
};

}  // namespace vessa
