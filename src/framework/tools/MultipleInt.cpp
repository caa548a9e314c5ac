/*
 * Keeps set membership in 64 bits and the order of adding in a separate list. The bits decide: if
 * the list doesn't match them, the members are listed in ascending order instead.
 */
#include "framework/tools/MultipleInt.h"

#include <algorithm>
#include <bit>

namespace vessa {

void MultipleInt::SetMultipleIntValue(std::uint64_t bits)
{
  if (mSrcData == 0)
    mSrcData = bits;
}

bool MultipleInt::AddTarget(int number)
{
  if (Contains(number))
    return false;
  // Fills the list before the new number goes in. A set created from the bits 5 has an empty list,
  // which becomes 0, 2; adding 1 then gives 0, 2, 1.
  mSrcList = GetMultipleArray();
  mSrcList.push_back(number);
  mSrcData |= std::uint64_t(1) << (number & MaxValue);
  return true;
}

std::vector<std::int32_t> MultipleInt::GetMultipleArray() const
{
  const auto isMember = [this](int number) { return Contains(number); };
  // The list is used only if it has as many entries as there are set bits and each entry is a
  // member.
  if (int(mSrcList.size()) == std::popcount(mSrcData) && std::ranges::all_of(mSrcList, isMember))
    return mSrcList;
  std::vector<std::int32_t> members;
  for (int number = MinValue; number <= MaxValue; ++number) {
    if (isMember(number))
      members.push_back(number);
  }
  return members;
}

std::string MultipleInt::ToString() const
{
  std::string text;
  for (const int number : GetMultipleArray())
    text += (text.empty() ? "" : ",") + std::to_string(number);
  return text;
}

std::span<const Field> FieldsOf(std::type_identity<MultipleInt>)
{
  static constexpr Field fields[] = {
      {"MultipleIntValue", offsetof(MultipleInt, mSrcData), &TypeOf<std::uint64_t>}};
  return fields;
}

}  // namespace vessa
