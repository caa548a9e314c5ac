#include "engine/pictures/MipLevels.h"

#include <algorithm>
#include <bit>

namespace engine {

int CountMipLevels(int width, int height)
{
  return std::min(mostMipLevels, int(std::bit_width(unsigned(std::max(width, height)))));
}

std::vector<Pixels> MakeMipLevels(const Pixels& image)
{
  std::vector<Pixels> levels;
  const Pixels* above = &image;
  const int count = CountMipLevels(image.width, image.height) - 1;
  levels.reserve(count);
  for (int i = 0; i < count; ++i) {
    Pixels& level =
        levels.emplace_back(std::max(above->width / 2, 1), std::max(above->height / 2, 1), image.format);
    HalvePixels(image.format, {above->bytes.data(), above->width, {above->width, above->height}},
                level.bytes.data(), {level.width, level.height});
    above = &level;
  }
  return levels;
}

// Each new pixel is the average of four. The mask selects every other channel, so that one addition handles
// several channels without overflow. "one" has a 1 in each selected channel.
template <class Pixel, std::uint32_t mask, std::uint32_t one, int shift>
static void Halve(const PixelBox& box, std::uint8_t* toBytes, Vec2Int toSize)
{
  const auto* from = reinterpret_cast<const Pixel*>(box.bytes);
  auto* to = reinterpret_cast<Pixel*>(toBytes);
  const int right = box.size.x > 1, above = box.size.y > 1 ? box.rowLength : 0;
  for (int y = 0; y < toSize.y; ++y, from += 2 * box.rowLength, to += toSize.x) {
    for (int x = 0; x < toSize.x; ++x) {
      const Pixel* const corner = from + 2 * x;
      std::uint32_t even = 2 * one, odd = 2 * one;
      for (const std::uint32_t pixel : {corner[0], corner[right], corner[above], corner[above + right]}) {
        even += pixel & mask;
        odd += pixel >> shift & mask;
      }
      to[x] = Pixel((even >> 2 & mask) | (odd >> 2 & mask) << shift);
    }
  }
}

void HalvePixels(PixelFormat format, const PixelBox& from, std::uint8_t* to, Vec2Int toSize)
{
  switch (format) {
    case PixelFormat::Rgba8:
      return Halve<std::uint32_t, 0xff00ff, 0x10001, 8>(from, to, toSize);
    case PixelFormat::Rgba4:
      return Halve<std::uint16_t, 0x0f0f, 0x0101, 4>(from, to, toSize);
    case PixelFormat::Alpha8:
      return Halve<std::uint8_t, 0xff, 1, 8>(from, to, toSize);
    case PixelFormat::Pair8:
      return Halve<std::uint16_t, 0xff, 1, 8>(from, to, toSize);
  }
}

}  // namespace engine
