#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Random.h"
#include "framework/Engine.h"

namespace vessa::RandomTool {

// Picks random items. The chance of an item is proportional to its weight.
template <class T>
class WeightedRandom {
public:
  void AddItem(T item, float weight)
  {
    m_candidates.push_back({std::move(item), weight});
    m_totalWeight += weight;
  }
  // Removes the first item that equals the given one.
  void RemoveItem(const T& item)
  {
    const auto found = std::ranges::find(m_candidates, item, &Candidate::item);
    if (found == m_candidates.end())
      return;
    m_totalWeight -= found->weight;
    m_candidates.erase(found);
  }
  void Reset()
  {
    m_candidates.clear();
    m_totalWeight = 0;
  }
  int Count() const { return int(m_candidates.size()); }

  T GetRandomItem() const { return GetItemAt(Random::Range(0.0f, m_totalWeight)); }
  // Adds up the weights of the items in their order, and returns the item at which the sum reaches "draw", or
  // else the last item. Returns T() if there are no items.
  T GetItemAt(float draw) const
  {
    float sum = 0;
    for (const Candidate& candidate : m_candidates) {
      sum += candidate.weight;
      if (draw <= sum)
        return candidate.item;
    }
    return m_candidates.empty() ? T() : m_candidates.back().item;
  }

private:
  struct Candidate {
    T item;
    float weight;
  };
  std::vector<Candidate> m_candidates;
  float m_totalWeight = 0;
};

}  // namespace vessa::RandomTool
