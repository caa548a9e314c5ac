#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Graphic.h"

namespace engine {

// Direction in which a partly visible image fills up. Radial starts at the top and goes clockwise.
enum class ImageFill : std::int32_t { None, Horizontal, Vertical, Radial };
REFLECT_ENUM(ImageFill, None, Horizontal, Vertical, Radial)

// Shows a sprite, or a plain colour if no sprite is set. Sprites with borders are drawn in nine parts.
class Image : public Graphic {
public:
  void SetSprite(std::shared_ptr<Sprite> sprite);
  void SetSprite(const std::string& name);  // an unknown name logs an error and removes the sprite
  const std::shared_ptr<Sprite>& GetSprite() const { return m_sprite; }
  void SetNativeSize();  // gives the object the size of the sprite

  void SetFill(float share);  // visible share of the image, 0 to 1; has no effect with ImageFill::None
  float GetFill() const { return m_fill; }
  void SetRadius(float radius);
  float GetRadius() const { return m_radius; }

  void MakeMesh(Mesh& mesh) override;
  std::shared_ptr<Texture> GetTexture() const override;
  Vec2 GetPreferredSize(float width = 0) override;

private:
  std::shared_ptr<Sprite> m_sprite;
  ImageFill m_fillKind = ImageFill::None;
  float m_fill = 1;
  bool m_fillFromEnd = false;  // fills from the right or the top, or counter-clockwise
  float m_radius = 0;          // radius of the rounded corners, in canvas units
  bool m_keepsAspect = false;

  REFLECT_FIELDS_FROM(Image, Graphic, m_sprite, m_fillKind, m_fill, m_fillFromEnd, m_radius, m_keepsAspect)
};

}  // namespace engine
