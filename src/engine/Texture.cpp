#include "engine/Texture.h"

namespace engine {

struct Texture::Upload {};

static Texture::Figures figures;

Texture::Texture(Pixels pixels, const TextureOptions& options)
    : m_width(pixels.width),
      m_height(pixels.height),
      m_format(pixels.format),
      m_options(options),
      m_pixels(std::make_shared<Pixels>(std::move(pixels)))
{
}

Texture::Texture(int width, int height, PixelFormat format, const TextureOptions& options)
    : Texture(Pixels(width, height, format), options)
{
}

Texture::~Texture() = default;

void Texture::MarkChanged(const RectInt&) {}

void Texture::DropPixels()
{
  m_pixels = nullptr;
}

void Texture::UploadSoon() {}

bool Texture::IsUploaded() const
{
  return true;
}

const Texture::Figures& Texture::GetFigures()
{
  return figures;
}

void Texture::SetUploadLimit(int) {}

}  // namespace engine
