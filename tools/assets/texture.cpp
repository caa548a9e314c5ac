// make_texture DRAWING.svg... PICTURE...
// Draws each SVG file as a PNG or JPEG file, with one pixel per SVG unit.

#include <algorithm>
#include <array>

#include "assets/Drawing.h"
#include "common/Maker.h"

using engine::Pixels;

// Divides the colours by alpha, since PNG files store colours that aren't premultiplied.
static void Unmultiply(Pixels& pixels)
{
  for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
    const int alpha = pixels.bytes[i + 3];
    for (int channel = 0; alpha > 0 && channel < 3; ++channel)
      pixels.bytes[i + channel] = std::min(255, (pixels.bytes[i + channel] * 255 + alpha / 2) / alpha);
  }
}

// Gives transparent pixels the colour of their visible neighbours, since scaled drawing mixes neighbouring
// pixels. Reaches 8 pixels far, which is enough for the mip levels.
static void SpreadColours(Pixels& pixels)
{
  constexpr int reach = 8;
  constexpr std::array<std::uint8_t, 4> nothing{};
  for (int ring = 0; ring < reach; ++ring) {
    const Pixels before = pixels;
    for (int y = 0; y < pixels.height; ++y) {
      for (int x = 0; x < pixels.width; ++x) {
        if (!std::equal(nothing.begin(), nothing.end(), before.At(x, y)))
          continue;
        const std::uint8_t* beside = nothing.data();
        for (int row = std::max(y - 1, 0); row <= std::min(y + 1, pixels.height - 1); ++row) {
          for (int column = std::max(x - 1, 0); column <= std::min(x + 1, pixels.width - 1); ++column) {
            const std::uint8_t* const other = before.At(column, row);
            if (other[3] > beside[3] || std::equal(nothing.begin(), nothing.end(), beside))
              beside = other;
          }
        }
        std::copy_n(beside, 3, pixels.At(x, y));
      }
    }
  }
}

static void MakeTexture(const std::string& drawing, const std::string& picture)
{
  Pixels pixels = DrawFile(drawing, 1).at(0).pixels;
  Unmultiply(pixels);
  if (picture.ends_with(".jpg"))
    return maker::WriteFile(picture, engine::EncodeJpeg(pixels, 88));
  SpreadColours(pixels);
  maker::WriteFile(picture, engine::EncodePng(pixels));
}

static void MakeTextures(const std::vector<std::string>& arguments)
{
  const std::size_t count = arguments.size() / 2;
  for (std::size_t i = 0; i < count; ++i)
    MakeTexture(arguments[i], arguments[count + i]);
}

int main(int count, char** arguments)
{
  return maker::Run("DRAWING.svg... PICTURE...", 2, count, arguments, MakeTextures);
}
