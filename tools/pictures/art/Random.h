#pragma once

#include <cstdint>
#include <random>
#include <utility>
#include <vector>

namespace pictures {

// Random numbers that are the same on every machine, unlike those of the standard library's distributions.
class Random {
public:
  explicit Random(std::uint32_t seed) : m_engine(seed * 7919 + 17) {}

  float Range(float from, float to) { return from + (to - from) * float(m_engine() / 4294967296.0); }
  int Below(int end) { return int(m_engine() % std::uint32_t(end)); }
  bool Flip() { return Below(2) == 0; }

  template <class T>
  const T& Pick(const std::vector<T>& values)
  {
    return values[Below(int(values.size()))];
  }
  template <class T>
  void Shuffle(std::vector<T>& values)
  {
    for (int i = int(values.size()) - 1; i > 0; i--)
      std::swap(values[i], values[Below(i + 1)]);
  }

private:
  std::mt19937 m_engine;
};

}  // namespace pictures
