#pragma once

#include <cstdint>
#include <string>

#include "engine/pictures/Pixels.h"
#include "pictures/Colour.h"
#include "pictures/Grid.h"

namespace pictures {

// A piece of vector art in flat colours. Classes in the SVG say what its shapes mean:
//   outlined  each shape inside gets lines along its whole outline, also towards a neighbour of the same
//             colour; elsewhere lines run where colours change
//   merged    the exception directly inside "outlined"
//   shade     light and shadow: no lines, and only seen in pictures that keep the art's own colours
class Drawing {
public:
  explicit Drawing(const std::string& svg);  // throws BadArt

  double GetWidth() const { return m_width; }
  double GetHeight() const { return m_height; }

  // Each pixel has the exact colour of one shape, as 0xAARRGGBB; outlines have the colour `outline`, and what
  // is more than half transparent is 0.
  const Grid<std::uint32_t>& DrawFlat(int width, int height) const;  // until the next call
  static constexpr std::uint32_t outline = 0xFF010203;

  // As an artist sees it, with smooth edges and shades.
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
