/*
 * Builds the four images of a picture from its layout and colours. The paint comes first, either
 * from the drawing itself or as flat room colours, because tinted lines take their colour from it.
 * The lines are a separate image whose alpha is their strength, and blending them over white and
 * over the paint gives the unpainted and the painted image. Room colours are looked up by room
 * number.
 */
#include "pictures/Looks.h"

#include <algorithm>
#include <cstring>

namespace pictures {

static void SetPixel(std::uint8_t* pixel, Colour colour)
{
  // Copies four bytes starting at the red channel, so Colour must keep r, g, b and a next to each
  // other in this order.
  std::memcpy(pixel, &colour.r, 4);
}

static Colour GetPixel(const engine::Pixels& pixels, int x, int y)
{
  const std::uint8_t* pixel = pixels.At(x, y);
  return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

static engine::Pixels FillRooms(const Layout& layout, const std::vector<Colour>& colours)
{
  engine::Pixels pixels(layout.owners.width, layout.owners.height);
  // Rooms that stay white have a white colour with alpha 0. Raising alpha to 255 makes them plain
  // white in the paint.
  std::vector<Colour> opaque = colours;
  for (Colour& colour : opaque)
    colour.a = 255;
  std::uint8_t* pixel = pixels.bytes.data();
  for (const std::uint16_t room : layout.owners.cells) {
    SetPixel(pixel, opaque[room]);
    pixel += 4;
  }
  return pixels;
}

// Returns lines in a darker tone of the surrounding paint. Their colours change slowly, so a small copy of
// the paint is enough to find them.
static engine::Pixels TintLines(const LineMap& lines, const engine::Pixels& paint)
{
  constexpr int coarse = 32;
  constexpr Colour ink{0x2B, 0x22, 0x33};
  const engine::Pixels tints = engine::Resize(paint, paint.width / coarse, paint.height / coarse);
  engine::Pixels pixels(lines.width, lines.height);
  for (int y = 0; y < lines.height; y++)
    for (int begin = 0; begin < lines.width; begin += coarse) {
      // One tint serves 32 pixels of a row, and just alpha changes within them. The pixel at x =
      // 40, y = 70 uses the tint at (1, 2).
      Colour colour = Mix(GetPixel(tints, begin / coarse, y / coarse), ink, 0.62f);
      for (int x = begin; x < std::min(begin + coarse, lines.width); x++) {
        colour.a = lines.At(x, y);
        SetPixel(pixels.At(x, y), colour);
      }
    }
  return pixels;
}

static engine::Pixels ColourLines(const LineMap& lines, Colour colour)
{
  engine::Pixels pixels(lines.width, lines.height);
  std::uint8_t* pixel = pixels.bytes.data();
  for (const std::uint8_t strength : lines.cells) {
    colour.a = strength;
    SetPixel(pixel, colour);
    pixel += 4;
  }
  return pixels;
}

static engine::Pixels LayOver(engine::Pixels pixels, const engine::Pixels& lines)
{
  const std::uint8_t* line = lines.bytes.data();
  for (std::uint8_t *pixel = pixels.bytes.data(), *end = pixel + pixels.bytes.size(); pixel < end;
       pixel += 4, line += 4) {
    const int alpha = line[3];
    if (alpha == 0)
      continue;
    // The difference can be negative, which int arithmetic allows. Black with alpha 128 over white
    // gives 255 - 255 * 128 / 255 = 127. The alpha of the lower image stays as it was.
    for (int channel = 0; channel < 3; channel++)
      pixel[channel] = std::uint8_t(pixel[channel] + (line[channel] - pixel[channel]) * alpha / 255);
  }
  return pixels;
}

// Makes transparent pixels white, for file formats without transparency.
static engine::Pixels WhitenTransparent(engine::Pixels art)
{
  for (std::size_t i = 0; i < art.bytes.size(); i += 4)
    if (art.bytes[i + 3] == 0)
      std::memset(&art.bytes[i], 255, 3);
  return art;
}

void PaintAnew(Looks& looks)
{
  // LayOver works on a copy, so the paint stays free of lines and this can be repeated after
  // further changes.
  looks.painted = LayOver(looks.paint, looks.lines);
}

Looks ShowPicture(const Layout& layout, const Description& description, const Drawing* art,
                  const Wishes& wishes)
{
  Looks looks;
  looks.paint = art && wishes.KeepsArt()
                    ? WhitenTransparent(art->DrawSmooth(layout.owners.width, layout.owners.height))
                    : FillRooms(layout, description.colours);
  Colour lineColour{0, 0, 0};
  ReadColour(wishes.lines, lineColour);
  looks.lines =
      wishes.lines == "tinted" ? TintLines(layout.lines, looks.paint) : ColourLines(layout.lines, lineColour);
  engine::Pixels white(looks.paint.width, looks.paint.height);
  std::fill(white.bytes.begin(), white.bytes.end(), 255);
  looks.unpainted = LayOver(std::move(white), looks.lines);
  PaintAnew(looks);
  return looks;
}

}  // namespace pictures
