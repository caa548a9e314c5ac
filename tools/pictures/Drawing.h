#pragma once

#include <cstdint>
#include <string>

#include "engine/pictures/Pixels.h"
#include "pictures/Colour.h"
#include "pictures/Grid.h"

namespace pictures {

// An SVG drawing in flat colours. The classes of its elements have these meanings:
//   outlined  each shape inside gets lines along its whole outline, even beside a shape of the same
//             colour; elsewhere, lines are drawn only where the colour changes
//   merged    an exception for an element directly inside "outlined"
//   shade     light and shadow: has no lines, and is visible only in pictures that keep the art's colours
class Drawing {
public:
  explicit Drawing(const std::string& svg);  // throws BadArt

  double GetWidth() const { return m_width; }
  double GetHeight() const { return m_height; }

  // Draws without smoothing: each pixel has the exact colour of one shape as 0xAARRGGBB, outlines have the
  // colour `outline`, and pixels that are more than half transparent are 0. The result is valid until the
  // next call.
  const Grid<std::uint32_t>& DrawFlat(int width, int height) const;
  static constexpr std::uint32_t outline = 0xFF010203;

  // Draws with smooth edges and with light and shadow, as the artist sees the drawing.
  engine::Pixels DrawSmooth(int width, int height) const;

private:
  std::string m_svg;
  double m_width = 0, m_height = 0;
  mutable Grid<std::uint32_t> m_flat;
};

inline Colour ToColour(std::uint32_t argb)
{
  return {std::uint8_t(argb >> 16), std::uint8_t(argb >> 8), std::uint8_t(argb), std::uint8_t(argb >> 24)};
}

}  // namespace pictures
