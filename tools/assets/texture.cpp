// make_texture DRAWING.svg PICTURE.png|PICTURE.jpg
// draws an SVG, one pixel for each of its units.

#include "assets/Drawing.h"
#include "common/Maker.h"

using engine::Pixels;

// PNG files keep colours apart from their alpha.
static void Unmultiply(Pixels& pixels)
{
  for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
    const int alpha = pixels.bytes[i + 3];
    for (int channel = 0; alpha > 0 && channel < 3; ++channel)
      pixels.bytes[i + channel] = std::min(255, (pixels.bytes[i + channel] * 255 + alpha / 2) / alpha);
  }
}

static void MakeTexture(const std::vector<std::string>& arguments)
{
  Pixels pixels = DrawFile(arguments[0], 1).at(0).pixels;
  Unmultiply(pixels);
  maker::WriteFile(arguments[1], arguments[1].ends_with(".jpg") ? engine::EncodeJpeg(pixels, 88)
                                                                : engine::EncodePng(pixels));
}

int main(int count, char** arguments)
{
  return maker::Run("DRAWING.svg PICTURE.png", 2, count, arguments, MakeTexture);
}
