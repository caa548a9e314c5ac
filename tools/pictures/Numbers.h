#pragma once

#include "pictures/Colour.h"
#include "pictures/Layout.h"

namespace pictures {

// One number of the palette and the rooms that it paints.
struct Number {
  Colour colour;
  std::vector<std::uint16_t> rooms;
  int size = 0;  // pixels
};

// Gives rooms whose colours differ by less than `alike` the same number, and never makes more than `most`.
// The number with the most rooms comes first.
std::vector<Number> ChooseNumbers(const Layout& layout, const std::vector<std::uint16_t>& paintable,
                                  float alike, std::size_t most);

// Whether a number of so many digits fits into a free circle, as the painting screen draws it.
bool NumberFits(int digits, int radius, float pixelsPerUnit, float scale);

}  // namespace pictures
