#pragma once

#include "engine/drawing/Texture.h"
#include "engine/scene/Graphic.h"

namespace engine {

// Loads a picture that ships with the game.
bool FromText(std::string_view path, std::shared_ptr<Texture>& value);

// Shows a texture, such as a thumbnail, a painting or a render target. Shows nothing without a texture.
class TextureImage : public Graphic {
public:
  void SetTexture(std::shared_ptr<Texture> texture);
  std::shared_ptr<Texture> GetTexture() const override { return m_texture; }
  void SetUv(const Rect& uv);
  const Rect& GetUv() const { return m_uv; }
  void SetRadius(float radius);
  void SetNativeSize();

  void MakeMesh(Mesh& mesh) override;
  Vec2 GetPreferredSize(float width = 0) override;

private:
  std::shared_ptr<Texture> m_texture;
  Rect m_uv{0, 0, 1, 1};
  float m_radius = 0;  // radius of the rounded corners, in canvas units

  REFLECT_FIELDS_FROM(TextureImage, Graphic, m_texture, m_radius)
};

}  // namespace engine
