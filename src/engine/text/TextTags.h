#pragma once

#include <string_view>
#include <vector>

#include "engine/drawing/StyleColor.h"

namespace engine {

// An opening or closing tag in a text: <b>, <i>, <color=#ff7a59> or <color=accent>.
struct TextTag {
  enum class Kind : std::uint8_t { Bold, Slanted, Color };
  Kind kind;
  bool closes = false;
  int byte = 0, end = 0;  // range of bytes in the text
  StyleColor color;
};

// Returns all tags in order. A tag without its opening or closing partner counts as normal text and is left
// out.
std::vector<TextTag> FindTags(std::string_view text);

}  // namespace engine
