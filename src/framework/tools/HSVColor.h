#pragma once

#include <algorithm>

namespace vessa {

// Hue, saturation and value, each from 0 to 1.
struct HSVColor {
  float H = 0, S = 0, V = 0;
  float colorAddition = 0;

  HSVColor() = default;
  HSVColor(float h, float s, float v, float addition = 0)
      : H(Clamp(h)), S(Clamp(s)), V(Clamp(v)), colorAddition(Clamp(addition))
  {
  }

private:
  static float Clamp(float share) { return std::clamp(share, 0.0f, 1.0f); }
};

}  // namespace vessa
