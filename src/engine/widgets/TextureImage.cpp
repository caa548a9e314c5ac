/*
 * Draws the part of a texture chosen by m_uv as a quad, with rounded corners if a radius is set,
 * and derives its preferred size from that part.
 */
#include "engine/widgets/TextureImage.h"

#include "engine/drawing/Resources.h"
#include "engine/drawing/Shapes.h"
#include "engine/scene/SceneObject.h"

namespace engine {

bool FromText(std::string_view path, std::shared_ptr<Texture>& value)
{
  value = Resources::GetTexture(std::string(path));
  return value != nullptr;
}

void TextureImage::SetTexture(std::shared_ptr<Texture> texture)
{
  if (texture == m_texture)
    return;
  m_texture = std::move(texture);
  MarkSizeChanged();
}

void TextureImage::SetUv(const Rect& uv)
{
  m_uv = uv;
  MarkSizeChanged();
}

void TextureImage::SetRadius(float radius)
{
  m_radius = radius;
  MarkChanged();
}

void TextureImage::SetNativeSize()
{
  if (m_texture)
    GetObject().SetSize(GetPreferredSize());
}

void TextureImage::MakeMesh(Mesh& mesh)
{
  const Rect rect = GetObject().GetRect();
  if (!m_texture || rect.IsEmpty())
    return;
  // Half the shorter side is the limit: in a rect of 100 by 40, a radius of 30 becomes 20.
  const float radius = std::min({m_radius, rect.width / 2, rect.height / 2});
  if (radius > 0)
    AddRounded(mesh, {rect, m_uv}, radius, GetPixelsPerUnit(), GetColor());
  else
    mesh.AddQuad(rect, m_uv, GetColor());
}

Vec2 TextureImage::GetPreferredSize(float)
{
  // A texture of 512 by 256 with a uv size of 0.5 by 1 prefers 256 by 256.
  return m_texture ? m_texture->GetSize() * m_uv.Size() : Vec2();
}

}  // namespace engine
