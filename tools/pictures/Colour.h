#pragma once

#include <string>

#include "engine/base/Math.h"

namespace pictures {

using Colour = engine::Color32;

// A colour in the CIELAB colour space, where distances match what the eye sees.
struct Tone {
  float lightness, a, b;
};
Tone ToneOf(Colour colour);

constexpr float indistinct = 7;  // colours with a smaller Difference() are hard to tell apart
// Returns how different two colours look; 0 stands for equal colours.
float Difference(const Tone& one, const Tone& other);

bool IsNearBlack(Colour colour);
// Adjusts a colour that is nearly white or black. A white room would look unpainted, and lines would vanish
// on black.
Colour MakePaintable(Colour colour);

Colour Mix(Colour from, Colour to, float share);
// Reads a colour such as "#rrggbb". Returns false if the text isn't one.
bool ReadColour(const std::string& text, Colour& colour);
std::string ToText(Colour colour);

}  // namespace pictures
