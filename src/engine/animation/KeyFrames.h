#pragma once

#include <array>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/Ease.h"
#include "engine/base/Math.h"

namespace engine {

// Up to four numbers that change over time, as animation files have them:
//
//   "0 10 20, 0.5 30 40 OutBack, 1 0 0 Hold"
//
// Each key names its time, its value and how the value is reached: by an ease, or all at once when the time
// has come (Hold).
struct KeyFrames {
  using Value = std::array<float, 4>;
  struct Key {
    float time = 0;
    Value value{};
    Ease ease = Ease::Linear;
    bool holds = false;
  };
  std::vector<Key> keys;  // in the order of their times

  Value At(float time) const;  // the first and the last value go on outside
  float GetLength() const { return keys.empty() ? 0 : keys.back().time; }

  // The reader turns the text between time and ease into numbers. Throws what is wrong as a runtime_error.
  using ValueReader = std::function<bool(std::string_view text, Value& value)>;
  static KeyFrames Read(std::string_view text, Ease usualEase, const ValueReader& readValue);

  static bool ReadNumber(std::string_view text, Value& value);
  static bool ReadVector(std::string_view text, Value& value);
  static bool ReadColor(std::string_view text, Value& value);
};

}  // namespace engine
