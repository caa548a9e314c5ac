#include "framework/tools/RandomTools.h"

#include <stdexcept>

namespace vessa {

int RandomTools::GetRandom(int minValue, int maxValue)
{
  if (minValue > maxValue)
    throw std::invalid_argument("minValue is above maxValue");
  return Random::Range(minValue, maxValue);
}

bool RandomTools::GetResultWithProbability(float percent)
{
  if (!(percent >= 0 && percent <= 100))
    throw std::invalid_argument("Probability must be between 0 and 100.");
  return percent == 100 || (percent > 0 && percent > Random::Range(0.0f, 100.0f));
}

}  // namespace vessa
