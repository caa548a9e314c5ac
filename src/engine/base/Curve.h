#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace engine {

// A value that changes over time: a smooth curve through key frames, with a slope on each side of every key.
struct Curve {
  struct Key {
    float time = 0, value = 0, slopeIn = 0, slopeOut = 0;

    bool operator==(const Key&) const = default;
  };
  std::vector<Key> keys;  // key frames, sorted by time

  float At(float time) const;  // before the first key and after the last one, returns the value of that key
  float GetLength() const { return keys.empty() ? 0 : keys.back().time; }
  bool operator==(const Curve&) const = default;

  static Curve Line(float from, float to, float length = 1);
};
// Reads a smooth curve from a list of times and values, such as "0 0, 0.5 1, 1 0".
bool FromText(std::string_view text, Curve& value);

}  // namespace engine
