#include "engine/base/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

float Power(float t, int exponent)
{
  float result = t;
  while (--exponent > 0)
    result *= t;
  return result;
}

float InSine(float t)
{
  return 1 - std::cos(t * std::numbers::pi_v<float> / 2);
}
float InQuad(float t)
{
  return Power(t, 2);
}
float InCubic(float t)
{
  return Power(t, 3);
}
float InQuart(float t)
{
  return Power(t, 4);
}
float InQuint(float t)
{
  return Power(t, 5);
}
float InCirc(float t)
{
  return 1 - std::sqrt(1 - t * t);
}
float InBack(float t)
{
  constexpr float reach = 1.70158f;  // with this factor, a motion first goes back by 10 % of its length
  return t * t * ((reach + 1) * t - reach);
}

// Ease-in functions in the order of the enumeration. Apply() derives OutX and InOutX from InX.
constexpr float (*families[])(float) = {InSine, InQuad, InCubic, InQuart, InQuint, InCirc, InBack};

}  // namespace

float Apply(Ease ease, float share)
{
  if (ease == Ease::Linear || share <= 0 || share >= 1)
    return share;
  const int index = int(ease) - int(Ease::InSine);
  const auto in = families[index / 3];
  switch (index % 3) {
    case 0:
      return in(share);
    case 1:
      return 1 - in(1 - share);
    default:
      return share < 0.5f ? in(share * 2) / 2 : 1 - in(2 - share * 2) / 2;
  }
}

}  // namespace engine
