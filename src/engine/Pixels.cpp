#include "engine/Pixels.h"

namespace engine {

std::optional<Pixels> DecodeImage(std::string_view, PixelFormat, int)
{
  return {};
}

Vec2Int ReadImageSize(std::string_view)
{
  return {};
}

std::string EncodePng(const Pixels&)
{
  return {};
}

std::string EncodeJpeg(const Pixels&, int)
{
  return {};
}

Pixels Resize(const Pixels& pixels, int width, int height)
{
  return {width, height, pixels.format};
}

}  // namespace engine
