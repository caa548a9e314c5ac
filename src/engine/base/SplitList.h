#pragma once

#include <string_view>
#include <vector>

namespace engine {

// Splits a text such as "a, b, c" at its commas and trims the parts. An empty text has no parts.
std::vector<std::string_view> SplitList(std::string_view text);

}  // namespace engine
