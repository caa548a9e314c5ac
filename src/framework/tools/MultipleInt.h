#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// A set of numbers from 0 to 63 that remembers the order in which they were added. Files store only the 64
// bits, without the order.
class MultipleInt {
public:
  static constexpr int MinValue = 0;
  static constexpr int MaxValue = 63;
  static constexpr std::uint64_t MaxSrcValue = std::numeric_limits<std::uint64_t>::max();

  MultipleInt() = default;
  MultipleInt(std::uint64_t bits) : mSrcData(bits) {}

  std::uint64_t GetMultipleIntValue() const { return mSrcData; }
  void SetMultipleIntValue(std::uint64_t bits);  // Has an effect only if the set is empty.
  bool AddTarget(int number);                    // Returns false if the number is already in the set.
  bool Contains(int number) const { return mSrcData >> (number & MaxValue) & 1; }
  std::vector<std::int32_t> GetMultipleArray() const;
  std::string ToString() const;  // for example "1,3,2"
  bool operator==(const MultipleInt& other) const { return mSrcData == other.mSrcData; }

private:
  friend std::span<const Field> FieldsOf(std::type_identity<MultipleInt>);

  std::uint64_t mSrcData = 0;
  // numbers in the order in which they were added; empty if the set was created from bits
  std::vector<std::int32_t> mSrcList;
};

std::span<const Field> FieldsOf(std::type_identity<MultipleInt>);

}  // namespace vessa
