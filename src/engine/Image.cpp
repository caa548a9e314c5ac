#include "engine/Image.h"

#include "engine/Resources.h"
#include "engine/SceneObject.h"

namespace engine {

void Image::OnCreated()
{
  if (!m_spriteInUse && !m_sprite.empty())
    m_spriteInUse = Resources::GetSprite(m_sprite);
}

void Image::SetSprite(std::shared_ptr<Sprite> sprite)
{
  m_spriteInUse = std::move(sprite);
  MarkChanged();
}

void Image::SetSprite(const std::string& name)
{
  m_sprite = name;
  SetSprite(Resources::GetSprite(name));
}

void Image::SetNativeSize()
{
  if (m_spriteInUse)
    GetObject().SetSize(m_spriteInUse->size);
}

void Image::SetFill(float share)
{
  m_fill = share;
  MarkChanged();
}

void Image::SetRadius(float radius)
{
  m_radius = radius;
  MarkChanged();
}

void Image::MakeMesh(Mesh& mesh)
{
  (void)mesh;
}

std::shared_ptr<Texture> Image::GetTexture() const
{
  return m_spriteInUse ? m_spriteInUse->texture : nullptr;
}

Vec2 Image::GetPreferredSize()
{
  return m_spriteInUse ? m_spriteInUse->size : Vec2();
}

}  // namespace engine
