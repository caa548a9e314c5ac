#pragma once

#include <string_view>
#include <vector>

namespace engine {

// The parts of "a, b, c", without the spaces around them; none of an empty text.
std::vector<std::string_view> SplitList(std::string_view text);

}  // namespace engine
