#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/base/DateTime.h"

namespace engine {

// What can stand in a placeholder.
class FormatValue {
public:
  FormatValue(std::same_as<bool> auto value) : m_value(std::string_view(value ? "True" : "False")) {}
  template <std::integral T>
  requires(!std::same_as<T, bool>) FormatValue(T value) : m_value(std::int64_t(value)) {}
  template <std::floating_point T>
  FormatValue(T value) : m_value(value)
  {
  }
  template <class T>
  requires std::convertible_to<const T&, std::string_view> FormatValue(const T& text)
      : m_value(std::string_view(text))
  {
  }
  FormatValue(DateTime value) : m_value(value) {}

  // False: the value can't be written so.
  bool Write(std::string_view pattern, std::string& out) const;

private:
  std::variant<std::int64_t, float, double, std::string_view, DateTime> m_value;
};

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values);

// Fills {0}, {1} ... with the values. A pattern may follow a colon: {0:D2} (at least two digits), {0:00.0}
// and {0:0.##} (digits that must and may be there), {0:P1} (percent), {0:yyyy-MM-dd}. {0|day|days} is a word
// that follows the number: the first one after exactly 1, else the second; a # in it is the number. What
// names no value, or has a pattern that doesn't fit it, stays as it is.
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values)
{
  return FormatValues(pattern, std::array<FormatValue, sizeof...(values)>{FormatValue(values)...});
}

}  // namespace engine
