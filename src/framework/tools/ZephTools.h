#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// Enumerations by name and number, for those with a REFLECT_ENUM, and some geometry.
namespace vessa::ZephTools {

// A member's name, or the decimal text of any number, also of one that no member has.
bool ReadEnumerator(std::string_view text, std::span<const Enumerator> members, bool ignoreCase,
                    std::int64_t& value);
void LogEnumError(std::string_view text);
std::vector<std::int64_t> SortByValue(std::span<const Enumerator> members);

template <class T>
std::span<const Enumerator> MembersOf()
{
  return EnumeratorsOf(std::type_identity<T>{});
}

// False, and the value 0: the text names nothing.
template <class T>
bool TryParseEnum(std::string_view text, T& value, bool ignoreCase = false)
{
  std::int64_t number = 0;
  const bool isRead = ReadEnumerator(text, MembersOf<T>(), ignoreCase, number) &&
                      std::in_range<std::underlying_type_t<T>>(number);
  value = T(isRead ? number : 0);
  return isRead;
}

// 0 on failure.
template <class T>
T ParseEnum(std::string_view text)
{
  T value;
  TryParseEnum(text, value);
  return value;
}

// The same, but a failure is logged.
template <class T>
T StrToEnum(std::string_view text, bool ignoreError = false)
{
  T value;
  if (!TryParseEnum(text, value) && !ignoreError)
    LogEnumError(text);
  return value;
}
template <class T>
T GetEnumParse(std::string_view text)
{
  return StrToEnum<T>(text);
}

template <class T>
bool IsStringCanParseToEnum(std::string_view text)
{
  T value;
  const bool isRead = TryParseEnum(text, value);
  if (!isRead)
    LogEnumError(text);
  return isRead;
}

template <class T>
bool IsIntCanParseToEnum(std::int64_t number)
{
  return std::ranges::any_of(MembersOf<T>(),
                             [&](const Enumerator& member) { return member.value == number; });
}

// The name of a member, or the number where no member has it.
template <class T>
std::string GetEnumName(T value)
{
  for (const Enumerator& member : MembersOf<T>()) {
    if (member.value == std::int64_t(value))
      return std::string(member.name);
  }
  return std::to_string(std::int64_t(value));
}

template <class T>
int GetEnumCount()
{
  return int(MembersOf<T>().size());
}

// In the order of their values, negative ones last.
template <class T, class Function>
void ForeachEnum(Function function)
{
  for (const std::int64_t value : SortByValue(MembersOf<T>()))
    function(T(value));
}

// Maps one range onto another; what lies outside stays at its ends.
float Remap_Clamp(float inMin, float inMax, float outMin, float outMax, float value);
// Clockwise, in degrees.
Vec2 Rotation(Vec2 point, Vec2 centre, float angle);
float GetAngleByVector(Vec2 first, Vec2 second);  // 0 to 180
// Whether two upright boxes overlap or touch. Corners: lower left, upper left, upper right, lower right.
bool IsVArrayContainedSmallTrans(const std::array<Vec3, 4>& big, const std::array<Vec3, 4>& small);

}  // namespace vessa::ZephTools
