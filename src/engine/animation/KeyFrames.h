#pragma once

#include <array>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/Ease.h"
#include "engine/base/Math.h"

namespace engine {

// Up to four numbers that change over time. Animation files write them as
//
//   "0 10 20, 0.5 30 40 OutBack, 1 0 0 Hold"
//
// Each key has a time in seconds, a value, and how the value is reached: by an ease, or suddenly at that time
// (Hold).
struct KeyFrames {
  using Value = std::array<float, 4>;
  struct Key {
    float time = 0;
    Value value{};
    Ease ease = Ease::Linear;
    bool holds = false;
  };
  std::vector<Key> keys;  // key frames, sorted by time

  Value At(float time) const;  // before the first key and after the last one, returns the value of that key
  float GetLength() const { return keys.empty() ? 0 : keys.back().time; }

  // Converts the value of a key, the part between time and ease, into numbers. Returns false if the text is
  // invalid.
  using ValueReader = std::function<bool(std::string_view text, Value& value)>;
  // Reads keys from a text. Throws a std::runtime_error that names the mistake if the text is invalid.
  static KeyFrames Read(std::string_view text, Ease usualEase, const ValueReader& readValue);

  static bool ReadNumber(std::string_view text, Value& value);
  static bool ReadVector(std::string_view text, Value& value);
  static bool ReadColor(std::string_view text, Value& value);
};

}  // namespace engine
