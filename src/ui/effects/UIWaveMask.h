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
  // values that the shader gets for the amounts 0 (m_startAmount) and 1 (m_endAmount)
  float m_startAmount = 0.2f;
  float m_endAmount = 1.3f;

  REFLECT_FIELDS_FROM(UIWaveMask, BaseUIShaderEffect, m_amount, m_startAmount, m_endAmount)
};

}  // namespace vessa
