#pragma once

#include "ui/effects/BaseUIShaderEffect.h"

namespace vessa {

// Fills a graphic from below, up to a wavy edge.
class UIWaveMask : public BaseUIShaderEffect {
public:
  void SetAmount(float amount) { Set(m_amount, amount); }  // 0: empty, 1: filled to the top
  float GetAmount() const { return m_amount; }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_amount = 0;
  float m_startAmount = 0.2f;  // values that the shader gets for the amounts 0 and 1
  float m_endAmount = 1.3f;

  REFLECT_FIELDS_FROM(UIWaveMask, BaseUIShaderEffect, m_amount, m_startAmount, m_endAmount)
};

}  // namespace vessa
