#pragma once

#include "pictures/Colour.h"
#include "pictures/Layout.h"

namespace pictures {

// A number of the palette with its colour and the rooms to paint with it.
struct Number {
  Colour colour;
  std::vector<std::uint16_t> rooms;
  int size = 0;  // number of pixels in all rooms
};

// Gives the same number to rooms whose colours differ by less than `alike`, and makes at most `most` numbers.
// The number with the most rooms comes first.
std::vector<Number> ChooseNumbers(const Layout& layout, const std::vector<std::uint16_t>& paintable,
                                  float alike, std::size_t most);

// Whether a number with this many digits fits into a free circle of the given radius on the painting screen.
bool NumberFits(int digits, int radius, float pixelsPerUnit, float scale);

}  // namespace pictures
