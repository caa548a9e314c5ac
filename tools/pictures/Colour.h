#pragma once

#include <string>

#include "engine/base/Math.h"

namespace pictures {

using Colour = engine::Color32;

// As the eye sees it: lightness and the two axes of hue.
struct Tone {
  float lightness, a, b;
};
Tone ToneOf(Colour colour);

// How different two colours look.
constexpr float indistinct = 7;  // below it they are hard to tell apart
float Difference(const Tone& one, const Tone& other);

bool IsNearBlack(Colour colour);
// White would look unpainted, and lines would vanish on black.
Colour MakePaintable(Colour colour);

Colour Mix(Colour from, Colour to, float share);
// "#rrggbb"
bool ReadColour(const std::string& text, Colour& colour);
std::string ToText(Colour colour);

}  // namespace pictures
