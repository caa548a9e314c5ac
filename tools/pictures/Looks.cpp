#include "pictures/Looks.h"

#include <algorithm>

namespace pictures {

static void SetPixel(engine::Pixels& pixels, int x, int y, Colour colour)
{
  std::copy_n(&colour.r, 4, pixels.At(x, y));
}

static Colour GetPixel(const engine::Pixels& pixels, int x, int y)
{
  const std::uint8_t* pixel = pixels.At(x, y);
  return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

static engine::Pixels FillRooms(const Layout& layout, const std::vector<Colour>& colours)
{
  engine::Pixels pixels(layout.owners.width, layout.owners.height);
  for (int y = 0; y < pixels.height; y++)
    for (int x = 0; x < pixels.width; x++) {
      Colour colour = colours[layout.owners.At(x, y)];
      colour.a = 255;
      SetPixel(pixels, x, y, colour);
    }
  return pixels;
}

// Lines as dark relatives of the paint around them. Their colour changes slowly, so it is found in a small
// copy.
static engine::Pixels TintLines(const LineMap& lines, const engine::Pixels& paint)
{
  constexpr int coarse = 32;
  constexpr Colour ink{0x2B, 0x22, 0x33};
  const engine::Pixels tints = engine::Resize(paint, paint.width / coarse, paint.height / coarse);
  engine::Pixels pixels(lines.width, lines.height);
  for (int y = 0; y < lines.height; y++)
    for (int x = 0; x < lines.width; x++) {
      Colour colour = Mix(GetPixel(tints, x / coarse, y / coarse), ink, 0.62f);
      colour.a = lines.At(x, y);
      SetPixel(pixels, x, y, colour);
    }
  return pixels;
}

static engine::Pixels ColourLines(const LineMap& lines, Colour colour)
{
  engine::Pixels pixels(lines.width, lines.height);
  for (int y = 0; y < lines.height; y++)
    for (int x = 0; x < lines.width; x++)
      SetPixel(pixels, x, y, {colour.r, colour.g, colour.b, lines.At(x, y)});
  return pixels;
}

static engine::Pixels LayOver(engine::Pixels pixels, const engine::Pixels& lines)
{
  for (std::size_t i = 0; i < pixels.bytes.size(); i += 4)
    for (int channel = 0; channel < 3; channel++) {
      const int below = pixels.bytes[i + channel], above = lines.bytes[i + channel];
      pixels.bytes[i + channel] = std::uint8_t(below + (above - below) * lines.bytes[i + 3] / 255);
    }
  return pixels;
}

Looks ShowPicture(const Layout& layout, const Description& description, const Drawing* art,
                  const Wishes& wishes)
{
  Looks looks;
  looks.paint = art && wishes.KeepsArt() ? art->DrawSmooth(layout.owners.width, layout.owners.height)
                                         : FillRooms(layout, description.colours);
  Colour lineColour{0, 0, 0};
  ReadColour(wishes.lines, lineColour);
  looks.lines =
      wishes.lines == "tinted" ? TintLines(layout.lines, looks.paint) : ColourLines(layout.lines, lineColour);
  engine::Pixels white(looks.paint.width, looks.paint.height);
  std::fill(white.bytes.begin(), white.bytes.end(), 255);
  looks.unpainted = LayOver(std::move(white), looks.lines);
  looks.painted = LayOver(looks.paint, looks.lines);
  return looks;
}

}  // namespace pictures
