#include "engine/RenderTarget.h"

namespace engine {

std::shared_ptr<RenderTarget> RenderTarget::Make(int width, int height, TextureFilter filter)
{
  const TextureOptions options{.filter = filter, .isPremultiplied = true};
  return std::shared_ptr<RenderTarget>(
      new RenderTarget(std::make_shared<Texture>(width, height, PixelFormat::Rgba8, options)));
}

std::shared_ptr<RenderTarget> RenderTarget::Temporary(int width, int height)
{
  return Make(width, height);
}

RenderTarget::~RenderTarget() = default;

void RenderTarget::Clear(Color) {}

void RenderTarget::Copy(const std::shared_ptr<Texture>&, const Material*) {}

Pixels RenderTarget::Read(RectInt box, Vec2Int size) const
{
  if (box.IsEmpty())
    box = {0, 0, GetWidth(), GetHeight()};
  return size == Vec2Int() ? Pixels(box.width, box.height) : Pixels(size.x, size.y);
}

void DrawQuads(RenderTarget&, std::span<const Quad>, const Material&) {}

}  // namespace engine
