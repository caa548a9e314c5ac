#pragma once

#include <optional>
#include <string>

#include "analytics/StatisticsHelper.h"
#include "framework/tools/ZephTools.h"

// Helpers that create parameter values for analytics events. A null value is left out of the event.
namespace vessa::StatisticsHelper {

template <class T>
std::string Name(T member)
{
  return ZephTools::GetEnumName(member);
}
inline JsonValue If(bool condition, JsonValue value)
{
  return condition ? std::move(value) : JsonValue();
}
inline JsonValue IfAny(const std::string& text)
{
  return If(!text.empty(), text);
}
inline JsonValue IfNotNegative(int number)
{
  return If(number >= 0, number);
}
inline JsonValue IfGiven(std::optional<int> number)
{
  return number ? JsonValue(*number) : JsonValue();
}
inline JsonValue TextIfGiven(std::optional<int> number)
{
  return number ? JsonValue(std::to_string(*number)) : JsonValue();
}

}  // namespace vessa::StatisticsHelper
