#include "engine/TextureImage.h"

#include "engine/SceneObject.h"

namespace engine {

void TextureImage::SetTexture(std::shared_ptr<Texture> texture)
{
  m_texture = std::move(texture);
  MarkChanged();
}

void TextureImage::SetUv(const Rect& uv)
{
  m_uv = uv;
  MarkChanged();
}

void TextureImage::SetNativeSize()
{
  if (m_texture)
    GetObject().SetSize(GetPreferredSize());
}

void TextureImage::MakeMesh(Mesh& mesh)
{
  (void)mesh;
}

Vec2 TextureImage::GetPreferredSize()
{
  return m_texture ? m_texture->GetSize() * m_uv.Size() : Vec2();
}

}  // namespace engine
