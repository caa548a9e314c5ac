/*
 * Builds the mesh for a sprite or a plain colour. MakeMesh() first fits the rectangle to the
 * sprite's shape, then narrows it to the filled part, and finally draws a pie, nine parts, rounded
 * corners or a simple quad. The setters only store values and mark what has to be updated.
 */
#include "engine/widgets/Image.h"

#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/Shapes.h"
#include "engine/scene/SceneObject.h"

namespace engine {

bool FromText(std::string_view name, std::shared_ptr<Sprite>& value)
{
  // Overwrites the value even if the name is unknown; it is null then.
  value = Resources::GetSprite(std::string(name));
  return value != nullptr;
}

void Image::SetSprite(std::shared_ptr<Sprite> sprite)
{
  if (sprite == m_sprite)
    return;
  m_sprite = std::move(sprite);
  MarkSizeChanged();
}

void Image::SetSprite(const std::string& name)
{
  std::shared_ptr<Sprite> sprite = Resources::GetSprite(name);
  if (!sprite)
    Log::Error("There is no sprite '" + name + "' for '" + GetObject().name + "'");
  SetSprite(std::move(sprite));
}

void Image::SetNativeSize()
{
  if (m_sprite)
    GetObject().SetSize(m_sprite->size);
}

void Image::SetFill(float share)
{
  // Clamps before comparing, so that values beyond the range don't rebuild a mesh that is already
  // full or empty.
  share = std::clamp(share, 0.0f, 1.0f);
  if (share == m_fill)
    return;
  m_fill = share;
  MarkChanged();
}

void Image::SetRadius(float radius)
{
  m_radius = radius;
  MarkChanged();
}

// Returns the largest rectangle with this aspect ratio inside "rect".
static Rect FitInto(const Rect& rect, Vec2 shape)
{
  // The smaller scale wins: a 50 x 50 sprite in a 200 x 100 rectangle has scales 4 and 2 and
  // becomes 100 x 100, centred.
  const Vec2 scales = rect.Size() / shape;
  const Vec2 size = shape * std::min(scales.x, scales.y);
  const Vec2 min = rect.Center() - size / 2;
  return {min.x, min.y, size.x, size.y};
}

void Image::MakeMesh(Mesh& mesh)
{
  Rect rect = GetObject().GetRect();
  const Color color = GetColor();
  if (rect.IsEmpty() || color.a <= 0)
    return;
  // Protects FitInto() from dividing by a size of 0.
  const bool hasShape = m_sprite && !m_sprite->uv.IsEmpty() && m_sprite->size.x > 0 && m_sprite->size.y > 0;
  if (m_keepsAspect && hasShape)
    rect = FitInto(rect, m_sprite->size);

  const Piece whole{rect, m_sprite ? m_sprite->uv : Rect{0, 0, 1, 1}};
  Rect visible = rect;
  // A pie ignores borders and rounded corners, since it returns before both.
  if (m_fillKind == ImageFill::Radial)
    return AddPie(mesh, whole, m_fillFromEnd ? -m_fill : m_fill, GetPixelsPerUnit(), color);
  if (m_fillKind == ImageFill::Horizontal) {
    visible.width *= m_fill;
    // Filling from the end moves the visible part: with width 200 and fill 0.25, it is 50 wide and
    // starts 150 further right.
    visible.x += m_fillFromEnd ? rect.width - visible.width : 0;
  } else if (m_fillKind == ImageFill::Vertical) {
    visible.height *= m_fill;
    visible.y += m_fillFromEnd ? rect.height - visible.height : 0;
  }
  if (visible.IsEmpty())
    return;

  if (hasShape && m_sprite->border != std::array<float, 4>{})
    return AddSliced(mesh, whole, m_sprite->border, m_sprite->size, visible, color);
  const Piece shown = whole.Cut(visible);
  // Limits the radius to half the shorter side of the whole image, not of the filled part: 30
  // becomes 20 in a 200 x 40 image.
  const float radius = std::min({m_radius, rect.width / 2, rect.height / 2});
  if (radius > 0)
    AddRounded(mesh, shown, radius, GetPixelsPerUnit(), color);
  else
    mesh.AddQuad(shown.place, shown.uv, color);
}

std::shared_ptr<Texture> Image::GetTexture() const
{
  return m_sprite ? m_sprite->texture : nullptr;
}

Vec2 Image::GetPreferredSize(float)
{
  return m_sprite ? m_sprite->size : Vec2();
}

}  // namespace engine
