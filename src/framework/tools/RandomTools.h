#pragma once

#include <utility>

#include "engine/base/Random.h"
#include "framework/Engine.h"

namespace vessa::RandomTools {

// From minValue on, without maxValue. Throws std::invalid_argument when they are the wrong way round.
int GetRandom(int minValue, int maxValue);
// Throws std::invalid_argument outside 0 to 100.
bool GetResultWithProbability(float percent);

// Does nothing for an index outside the list.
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
