#include "picture/PaintWaterMarker.h"

#include <algorithm>
#include <cmath>

#include "engine/Resources.h"

namespace vessa {

static constexpr float fullSizeWidth = 2048;  // of a picture on which the mark is as large as it was drawn

PaintWaterMarker::Placing PaintWaterMarker::PlaceOnPicture(int width)
{
  return {std::clamp(width / fullSizeWidth, 0.5f, 1.0f), {10, 1}};
}

PaintWaterMarker::Placing PaintWaterMarker::PlaceOnFilm(int width)
{
  return {width / fullSizeWidth, {5, 5}};
}

// Its colours multiplied by its alpha, so that they can be mixed.
static std::optional<Pixels> ReadMark(float scale)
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

void PaintWaterMarker::Paint(Pixels& picture, const Placing& placing)
{
  const std::optional<Pixels> mark = ReadMark(placing.scale);
  if (!mark)
    return;
  const int left = picture.width - placing.margin.x - mark->width, bottom = placing.margin.y;
  for (int y = 0; y < std::min(mark->height, picture.height - bottom); ++y) {
    for (int x = std::max(0, -left); x < mark->width; ++x) {
      const std::uint8_t* const from = mark->At(x, y);
      std::uint8_t* const to = picture.At(left + x, bottom + y);
      for (int channel = 0; channel < 4; ++channel)
        to[channel] = from[channel] + to[channel] * (255 - from[3]) / 255;
    }
  }
}

}  // namespace vessa
