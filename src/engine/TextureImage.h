#pragma once

#include "engine/Graphic.h"
#include "engine/Texture.h"

namespace engine {

// Shows a texture: thumbnails, paintings, render targets. Without one it shows nothing.
class TextureImage : public Graphic {
public:
  void SetTexture(std::shared_ptr<Texture> texture);
  std::shared_ptr<Texture> GetTexture() const override { return m_texture; }
  void SetUv(const Rect& uv);
  const Rect& GetUv() const { return m_uv; }
  void SetNativeSize();

  void MakeMesh(Mesh& mesh) override;
  Vec2 GetPreferredSize() override;

private:
  std::shared_ptr<Texture> m_texture;
  Rect m_uv{0, 0, 1, 1};

  REFLECT_FIELDS_FROM(TextureImage, Graphic)
};

}  // namespace engine
