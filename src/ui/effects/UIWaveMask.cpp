#include "ui/effects/UIWaveMask.h"

namespace vessa {

std::shared_ptr<Material> UIWaveMask::CreateMaterial()
{
  auto material = std::make_shared<Material>("ZephShader/ClampMask_V_Reverse_Corner");
  material->SetNumber("_Top", 0.76f);
  material->SetNumber("_Down", 0.31f);
  return material;
}

void UIWaveMask::OnApply(Material& material)
{
  material.SetNumber("_Top", Lerp(m_startAmount, m_endAmount, m_amount));
}

}  // namespace vessa
