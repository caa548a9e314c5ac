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

// A value for a placeholder of Format(): a number, text, bool or date.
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

  // Appends the value by a pattern. Returns false if the pattern doesn't fit the type of the value.
  bool Write(std::string_view pattern, std::string& out) const;

private:
  std::variant<std::int64_t, float, double, std::string_view, DateTime> m_value;
};

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values);

// Replaces {0}, {1} ... by the values. A pattern may follow a colon: {0:D2} (at least two digits), {0:00.0}
// and {0:0.##} (required and optional digits), {0:P1} (percent), {0:yyyy-MM-dd}. {0|day|days} writes the
// first word if the number is exactly 1, else the second; a # in the word is replaced by the number.
// Placeholders without such a value, or with a pattern that doesn't fit the value, are copied unchanged.
template <class... Values>
std::string Format(std::string_view pattern, const Values&... values)
{
  return FormatValues(pattern, std::array<FormatValue, sizeof...(values)>{FormatValue(values)...});
}

}  // namespace engine
