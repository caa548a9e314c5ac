#pragma once

#include <charconv>
#include <cmath>
#include <concepts>
#include <string>
#include <string_view>

// How JSON writes texts and numbers, for the engine's own writers.
namespace engine::json {

void WriteText(std::string_view text, std::string& out);

inline void WriteNumber(std::integral auto number, std::string& out)
{
  char text[24];
  out.append(text, std::to_chars(text, std::end(text), number).ptr);
}

// The shortest plain decimal that reads back as the same number.
template <std::floating_point T>
void WriteNumber(T number, std::string& out)
{
  char text[400];  // the longest has 309 digits before its point
  const T written = std::isfinite(number) ? number : 0;
  out.append(text, std::to_chars(text, std::end(text), written, std::chars_format::fixed).ptr);
}

}  // namespace engine::json
