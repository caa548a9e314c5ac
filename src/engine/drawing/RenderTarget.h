#pragma once

#include <memory>
#include <span>

#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

// A texture that can be drawn into, for thumbnails, fills and replays. Without a renderer it stays
// transparent.
class RenderTarget {
public:
  static std::shared_ptr<RenderTarget> Make(int width, int height,
                                            TextureFilter filter = TextureFilter::Bilinear);
  // Prepares a later Make() with the same arguments: creates the texture on another thread, so that Make()
  // doesn't delay a frame.
  static void MakeSoon(int width, int height, TextureFilter filter = TextureFilter::Bilinear);
  // Returns a target from a pool, or a new one if the pool has none of this size. The target goes to the pool
  // when its last reference is released. Its pixels are undefined.
  static std::shared_ptr<RenderTarget> Temporary(int width, int height);
  static void FreeTemporaries();  // frees the targets of the pool that aren't in use
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;

  int GetWidth() const { return m_texture->GetWidth(); }
  int GetHeight() const { return m_texture->GetHeight(); }
  // Returns the texture, to draw it elsewhere. Its pixels exist only in graphics memory.
  const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }

  void Clear(Color color = {0, 0, 0, 0});
  // Draws the whole source over the whole target. A material receives the source as "_MainTex". Without a
  // material the pixels are copied unchanged, premultiplied or not.
  void Copy(const std::shared_ptr<Texture>& source, const Material* material = nullptr);
  // Returns the pixels of the whole target, or of a box if one is given. They are scaled if a size is given.
  Pixels Read(RectInt box = {}, Vec2Int size = {}) const;

private:
  friend class Renderer;
  explicit RenderTarget(std::shared_ptr<Texture> texture);

  std::shared_ptr<Texture> m_texture;
  unsigned m_buffer = 0;  // OpenGL name of the framebuffer
};

// A rectangle for DrawQuads().
struct Quad {
  Rect place;  // position on the target, from (0, 0) at the lower left to (1, 1) at the upper right
  Rect uv{0, 0, 1, 1};
  Color color;
};
// Draws all quads in one call, over the present content of the target. The material's "_MainTex" is their
// texture.
void DrawQuads(RenderTarget& target, std::span<const Quad> quads, const Material& material);

}  // namespace engine
