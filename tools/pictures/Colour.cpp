/*
 * Converts colours to the CIELAB space and judges them there, as equal steps in RGB don't look
 * equally large. IsNearBlack() and MakePaintable() call ToneOf() themselves, while Difference()
 * expects tones that are already converted. The other functions mix colours channel by channel and
 * translate them from and to text.
 */
#include "pictures/Colour.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>

namespace pictures {

static float Linear(std::uint8_t channel)
{
  const float value = channel / 255.f;
  return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
}

Tone ToneOf(Colour colour)
{
  const float r = Linear(colour.r), g = Linear(colour.g), b = Linear(colour.b);
  const auto curve = [](float t) { return t > 0.008856f ? std::cbrt(t) : 7.787f * t + 16 / 116.f; };
  const float x = curve((0.4124f * r + 0.3576f * g + 0.1805f * b) / 0.95047f);
  const float y = curve(0.2126f * r + 0.7152f * g + 0.0722f * b);
  const float z = curve((0.0193f * r + 0.1192f * g + 0.9505f * b) / 1.08883f);
  return {116 * y - 16, 500 * (x - y), 200 * (y - z)};
}

// Differences in saturation and hue count less between strong colours than between greys.
float Difference(const Tone& one, const Tone& other)
{
  const float lightness = one.lightness - other.lightness;
  const float oneChroma = std::hypot(one.a, one.b), otherChroma = std::hypot(other.a, other.b);
  // The geometric mean doesn't depend on the order of the colours. It is 0 if one of them is a
  // pure grey, so both scales are then 1 and the difference counts in full.
  const float chroma = std::sqrt(oneChroma * otherChroma), chromaStep = oneChroma - otherChroma;
  const float a = one.a - other.a, b = one.b - other.b;
  // Rounding can push this slightly below 0 if the hues are equal, and a negative sum would turn
  // the root into NaN.
  const float hueSquared = std::max(0.f, a * a + b * b - chromaStep * chromaStep);
  const float chromaScale = 1 + 0.045f * chroma, hueScale = 1 + 0.015f * chroma;
  return std::sqrt(lightness * lightness + chromaStep * chromaStep / (chromaScale * chromaScale) +
                   hueSquared / (hueScale * hueScale));
}

bool IsNearBlack(Colour colour)
{
  const Tone tone = ToneOf(colour);
  return tone.lightness < 26 && std::hypot(tone.a, tone.b) < 12;
}

Colour MakePaintable(Colour colour)
{
  const float lightness = ToneOf(colour).lightness;
  if (lightness > 97.5f)
    return {0xF6, 0xEF, 0xE0};
  return lightness < 22 ? Colour{0x3A, 0x40, 0x48} : colour;
}

Colour Mix(Colour from, Colour to, float share)
{
  const auto channel = [&](std::uint8_t a, std::uint8_t b) {
    // The difference is a signed int, so channels can also fall: 200 to 100 with a share of 0.25
    // gives 175.
    return std::uint8_t(std::lround(a + (b - a) * share));
  };
  return {channel(from.r, to.r), channel(from.g, to.g), channel(from.b, to.b), channel(from.a, to.a)};
}

bool ReadColour(const std::string& text, Colour& colour)
{
  std::uint32_t value = 0;
  const char* end = text.data() + text.size();
  // from_chars() stops at the first character that isn't a hex digit, so "#12345g" is refused
  // because the end isn't reached. `colour` is then left unchanged.
  if (text.size() != 7 || text[0] != '#' || std::from_chars(text.data() + 1, end, value, 16).ptr != end)
    return false;
  colour = {std::uint8_t(value >> 16), std::uint8_t(value >> 8), std::uint8_t(value)};
  return true;
}

std::string ToText(Colour colour)
{
  char text[8];
  std::snprintf(text, sizeof text, "#%02x%02x%02x", colour.r, colour.g, colour.b);
  return text;
}

}  // namespace pictures
