#pragma once

#include <utility>

#include "engine/base/Random.h"
#include "framework/Engine.h"

namespace vessa::RandomTools {

// Returns a number from minValue up to maxValue - 1, or minValue if both are equal. Throws
// std::invalid_argument if minValue is greater than maxValue.
int GetRandom(int minValue, int maxValue);
// Returns true with a chance of "percent". Throws std::invalid_argument if "percent" isn't between 0 and 100.
bool GetResultWithProbability(float percent);

// Swaps two elements. Does nothing if an index is outside the list.
template <class List>
void Swap(List& list, int indexA, int indexB)
{
  const int count = int(list.size());
  if (indexA >= 0 && indexA < count && indexB >= 0 && indexB < count)
    std::swap(list[indexA], list[indexB]);
}

template <class List>
void RandomList_Shuffle(List& list)
{
  for (int n = int(list.size()); n > 1;) {
    const int a = Random::Range(0, n);
    Swap(list, --n, a);
  }
}

template <class List>
List GetRandomList_Shuffle(List list)
{
  RandomList_Shuffle(list);
  return list;
}

}  // namespace vessa::RandomTools
