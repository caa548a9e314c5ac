#pragma once

#include <charconv>
#include <cmath>
#include <concepts>
#include <string>
#include <string_view>

// Writes single texts and numbers as JSON, for ToJson and other writers.
namespace engine::json {

void WriteText(std::string_view text, std::string& out);

inline void WriteNumber(std::integral auto number, std::string& out)
{
  char text[24];
  out.append(text, std::to_chars(text, std::end(text), number).ptr);
}

// Writes the shortest decimal without exponent that reads back as the same number. Infinite numbers and NaN
// become 0.
template <std::floating_point T>
void WriteNumber(T number, std::string& out)
{
  char text[400];  // without an exponent, a double has up to 327 characters
  const T written = std::isfinite(number) ? number : 0;
  out.append(text, std::to_chars(text, std::end(text), written, std::chars_format::fixed).ptr);
}

}  // namespace engine::json
