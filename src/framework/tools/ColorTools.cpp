/*
 * Packs the four channels of a colour into 32 bits, with red in the highest byte, and converts
 * between colours and hexadecimal text.
 */
#include "framework/tools/ColorTools.h"

#include <algorithm>

namespace vessa {

static std::uint32_t ToByte(float channel)
{
  return std::uint32_t(
      std::nearbyint(std::clamp(channel, 0.0f, 1.0f) * 255));  // rounds halves to the nearest even number
}

std::int32_t ColorTools::ColorToInt(Color color)
{
  // Opaque red becomes FF0000FF. With red of 128 or more the top bit is set, so the signed result
  // is negative.
  return std::int32_t(ToByte(color.r) << 24 | ToByte(color.g) << 16 | ToByte(color.b) << 8 | ToByte(color.a));
}

std::string ColorTools::EncodeColor32(Color color)
{
  std::string text;
  const std::uint32_t number = ColorToInt(color);
  // Goes from the highest four bits to the lowest and keeps leading zeros, so the text has 8
  // digits.
  for (int shift = 28; shift >= 0; shift -= 4)
    text += "0123456789ABCDEF"[number >> shift & 15];
  return text;
}

Result<Color> ColorTools::ParseColor32(std::string_view text)
{
  if (text.size() < 8)
    return Result<Color>::Failed("a colour needs 8 digits");
  // "80" gives 8 * 16 + 0 = 128, and 128 / 255 is about 0.502.
  const auto channel = [&](int at) {
    return (HexToDecimal(text[at]) * 16 + HexToDecimal(text[at + 1])) / 255.0f;
  };
  return Color{channel(0), channel(2), channel(4), channel(6)};
}

int ColorTools::HexToDecimal(char digit)
{
  if (digit >= '0' && digit <= '9')
    return digit - '0';
  if (digit >= 'A' && digit <= 'F')
    return digit - 'A' + 10;
  if (digit >= 'a' && digit <= 'f')
    return digit - 'a' + 10;
  return 15;
}

}  // namespace vessa
