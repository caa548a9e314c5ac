#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// A set of the numbers 0 to 63, which remembers the order in which they were added. Files hold only its bits.
class MultipleInt {
public:
  static constexpr int MinValue = 0;
  static constexpr int MaxValue = 63;
  static constexpr std::uint64_t MaxSrcValue = std::numeric_limits<std::uint64_t>::max();

  MultipleInt() = default;
  MultipleInt(std::uint64_t bits) : mSrcData(bits) {}

  std::uint64_t GetMultipleIntValue() const { return mSrcData; }
  void SetMultipleIntValue(std::uint64_t bits);  // only fills an empty set
  bool AddTarget(int number);                    // false: it was there already
  bool Contains(int number) const { return mSrcData >> (number & MaxValue) & 1; }
  std::vector<std::int32_t> GetMultipleArray() const;
  std::string ToString() const;  // "1,3,2"
  bool operator==(const MultipleInt& other) const { return mSrcData == other.mSrcData; }

private:
  friend std::span<const Field> FieldsOf(std::type_identity<MultipleInt>);

  std::uint64_t mSrcData = 0;
  std::vector<std::int32_t> mSrcList;  // empty when the bits come from elsewhere
};

std::span<const Field> FieldsOf(std::type_identity<MultipleInt>);

}  // namespace vessa
