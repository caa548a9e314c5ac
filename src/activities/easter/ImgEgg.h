#pragma once

#include "ui/effects/BaseUIShaderEffect.h"

namespace vessa {

// A new colour rises on the shell, as if the egg were dipped. The image beside it has that colour.
class ImgEgg : public BaseUIShaderEffect {
public:
  void SetProgress(float progress) { Set(m_progress, progress); }
  float GetProgress() const { return m_progress; }
  void SetDipColor(Color color) { Set(m_dipColor, color); }  // of a second bath; transparent: there is none

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_progress = 0;
  Color m_dipColor{0, 0, 0, 0};

  REFLECT_FIELDS_FROM(ImgEgg, BaseUIShaderEffect, m_progress)
};

// The pale egg of a scene that is still closed; the nearer its day, the clearer.
class ImgEgg_AlphaCut : public BaseUIShaderEffect {
public:
  void SetProgress(float progress) { Set(m_progress, progress); }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_progress = 0;

  REFLECT_FIELDS_FROM(ImgEgg_AlphaCut, BaseUIShaderEffect, m_progress)
};

}  // namespace vessa
