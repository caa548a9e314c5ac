#include "picture/PaintWaterMarker.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/Resources.h"

namespace vessa {

static constexpr float fullSizeWidth = 2048;  // picture width at which the watermark has its original size

// Reads and scales the watermark. Its alpha is premultiplied, which is needed to blend it.
static Pixels Read(float scale)
{
  const auto file = Resources::ReadBytes("textures/watermark.png");
  std::optional<Pixels> mark = file ? DecodeImage(*file) : std::nullopt;
  if (!mark)
    return {};
  for (std::size_t i = 0; i < mark->bytes.size(); i += 4) {
    for (int channel = 0; channel < 3; ++channel)
      mark->bytes[i + channel] = mark->bytes[i + channel] * mark->bytes[i + 3] / 255;
  }
  return Resize(*mark, int(std::lround(mark->width * scale)), int(std::lround(mark->height * scale)));
}

PaintWaterMarker::Mark PaintWaterMarker::ReadForPicture(int width)
{
  return {Read(std::clamp(width / fullSizeWidth, 0.5f, 1.0f)), {10, 1}};
}

PaintWaterMarker::Mark PaintWaterMarker::ReadForFilm(int width)
{
  return {Read(width / fullSizeWidth), {5, 5}};
}

void PaintWaterMarker::Paint(Pixels& picture, const Mark& mark)
{
  const Pixels& pixels = mark.pixels;
  const int left = picture.width - mark.margin.x - pixels.width, bottom = mark.margin.y;
  for (int y = 0; y < std::min(pixels.height, picture.height - bottom); ++y) {
    for (int x = std::max(0, -left); x < pixels.width; ++x) {
      const std::uint8_t* const from = pixels.At(x, y);
      std::uint8_t* const to = picture.At(left + x, bottom + y);
      for (int channel = 0; channel < 4; ++channel)
        to[channel] = from[channel] + to[channel] * (255 - from[3]) / 255;
    }
  }
}

}  // namespace vessa
