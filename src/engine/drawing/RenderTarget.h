#pragma once

#include <memory>
#include <span>

#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

// A picture that is drawn into: thumbnails, fills, replays. Without drawing it stays transparent.
class RenderTarget {
public:
  static std::shared_ptr<RenderTarget> Make(int width, int height,
                                            TextureFilter filter = TextureFilter::Bilinear);
  // One like this will be needed within a frame: its memory is made ready beside the main thread.
  static void MakeSoon(int width, int height, TextureFilter filter = TextureFilter::Bilinear);
  // From a pool, to which it returns when its last holder lets go. Its content is undefined.
  static std::shared_ptr<RenderTarget> Temporary(int width, int height);
  static void FreeTemporaries();  // those that nobody holds
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;

  int GetWidth() const { return m_texture->GetWidth(); }
  int GetHeight() const { return m_texture->GetHeight(); }
  // To draw it elsewhere; its pixels live on the graphics side only.
  const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }

  void Clear(Color color = {0, 0, 0, 0});
  // The whole source onto the whole target, through the material if there is one (it gets it as "_MainTex").
  // Without one the pixels stay as they are, premultiplied or not.
  void Copy(const std::shared_ptr<Texture>& source, const Material* material = nullptr);
  // The whole target or a box of it, scaled to a size if one is given.
  Pixels Read(RectInt box = {}, Vec2Int size = {}) const;

private:
  friend class Renderer;
  explicit RenderTarget(std::shared_ptr<Texture> texture);

  std::shared_ptr<Texture> m_texture;
  unsigned m_buffer = 0;  // its name on the graphics side
};

struct Quad {
  Rect place;  // 0 to 1 over the target, from its lower left corner
  Rect uv{0, 0, 1, 1};
  Color color;
};
// Draws at once, over what the target holds, with the material's own "_MainTex".
void DrawQuads(RenderTarget& target, std::span<const Quad> quads, const Material& material);

}  // namespace engine
