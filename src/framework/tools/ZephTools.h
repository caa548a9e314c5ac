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

// Converts enums with a REFLECT_ENUM from and to text, and has some geometry helpers.
namespace vessa::ZephTools {

// Reads the name of an enum member or a decimal number. The number doesn't have to belong to a member.
bool ReadEnumerator(std::string_view text, std::span<const Enumerator> members, bool ignoreCase,
                    std::int64_t& value);
void LogEnumError(std::string_view text);
std::vector<std::int64_t> SortByValue(std::span<const Enumerator> members);

template <class T>
std::span<const Enumerator> MembersOf()
{
  return EnumeratorsOf(std::type_identity<T>{});
}

// Reads an enum member from its name or number. Returns false and sets the value to 0 if the text is neither.
template <class T>
bool TryParseEnum(std::string_view text, T& value, bool ignoreCase = false)
{
  std::int64_t number = 0;
  const bool isRead = ReadEnumerator(text, MembersOf<T>(), ignoreCase, number) &&
                      std::in_range<std::underlying_type_t<T>>(number);
  value = T(isRead ? number : 0);
  return isRead;
}

// Reads an enum member from its name or number. Returns the value 0 if the text can't be read.
template <class T>
T ParseEnum(std::string_view text)
{
  T value;
  TryParseEnum(text, value);
  return value;
}

// Reads an enum member from its name or number. If the text can't be read, returns the value 0 and logs an
// error, unless ignoreError is true.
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

// Returns the name of the enum member, or the number as text if no member has this value.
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

// Calls the function with each member of an enum, in the order of their values. Negative values come last.
template <class T, class Function>
void ForeachEnum(Function function)
{
  for (const std::int64_t value : SortByValue(MembersOf<T>()))
    function(T(value));
}

// Maps a value from one range to another. Values outside the input range are clamped.
float Remap_Clamp(float inMin, float inMax, float outMin, float outMax, float value);
// Rotates a point clockwise around the centre. The angle is in degrees.
Vec2 Rotation(Vec2 point, Vec2 centre, float angle);
float GetAngleByVector(Vec2 first, Vec2 second);  // in degrees, from 0 to 180
// Whether two axis-aligned rectangles overlap or touch. Corners: lower left, upper left, upper right, lower
// right.
bool IsVArrayContainedSmallTrans(const std::array<Vec3, 4>& big, const std::array<Vec3, 4>& small);

}  // namespace vessa::ZephTools
