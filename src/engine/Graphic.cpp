#include "engine/Graphic.h"

namespace engine {

void Graphic::SetColor(Color color)
{
  m_color = color;
}

void Graphic::SetAlpha(float alpha)
{
  m_color.a = alpha;
}

void Graphic::SetMaterial(std::shared_ptr<Material> material)
{
  m_materialInUse = std::move(material);
}

}  // namespace engine
