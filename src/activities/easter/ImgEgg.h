#pragma once

#include "ui/effects/BaseUIShaderEffect.h"

namespace vessa {

// Shader effect for the image on the same object: a new colour rises on the eggshell as in a dye bath. The
// image itself has the new colour.
class ImgEgg : public BaseUIShaderEffect {
public:
  void SetProgress(float progress) { Set(m_progress, progress); }
  float GetProgress() const { return m_progress; }
  // colour of the part that is dipped a second time; transparent: none
  void SetDipColor(Color color) { Set(m_dipColor, color); }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_progress = 0;
  Color m_dipColor{0, 0, 0, 0};

  REFLECT_FIELDS_FROM(ImgEgg, BaseUIShaderEffect, m_progress)
};

// Shader effect for the pale egg of a locked scene. The egg becomes clearer as the unlock time comes closer.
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
