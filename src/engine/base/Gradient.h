#pragma once

#include <vector>

#include "engine/base/Math.h"

namespace engine {

// A colour that changes over a range from 0 to 1.
struct Gradient {
  struct Key {
    float at = 0;
    Color color;

    bool operator==(const Key&) const = default;
  };
  std::vector<Key> keys;

  Color At(float share) const;
  bool operator==(const Gradient&) const = default;
};
// Reads a gradient such as "#ffffff, 0.5 #ff7a59, 1 #ff7a5900": positions from 0 to 1 (0 if missing) and
// colours.
bool FromText(std::string_view text, Gradient& value);

}  // namespace engine
