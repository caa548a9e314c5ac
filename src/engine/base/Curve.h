#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace engine {

// A value over time, through key frames with a slope on each side.
struct Curve {
  struct Key {
    float time = 0, value = 0, slopeIn = 0, slopeOut = 0;

    bool operator==(const Key&) const = default;
  };
  std::vector<Key> keys;  // in the order of their times

  float At(float time) const;  // the first and last value go on outside
  float GetLength() const { return keys.empty() ? 0 : keys.back().time; }
  bool operator==(const Curve&) const = default;

  static Curve Line(float from, float to, float length = 1);
};
// "0 0, 0.5 1, 1 0": times and values, smoothly joined.
bool FromText(std::string_view text, Curve& value);

}  // namespace engine
