#include "activities/easter/ImgEgg.h"

#include <algorithm>

namespace vessa {

std::shared_ptr<Material> ImgEgg::CreateMaterial()
{
  return std::make_shared<Material>("Zeph/EasterEgg");
}

void ImgEgg::OnApply(Material& material)
{
  material.SetNumber("_Progress", m_progress);
  material.SetColor("_DipColor", m_dipColor);
}

std::shared_ptr<Material> ImgEgg_AlphaCut::CreateMaterial()
{
  return std::make_shared<Material>("Zeph/EasterEgg_CutAlpha");
}

void ImgEgg_AlphaCut::OnApply(Material& material)
{
  material.SetNumber("_DlyAlpha", std::clamp(0.2f + 0.8f * m_progress, 0.2f, 1.0f));
}

}  // namespace vessa
