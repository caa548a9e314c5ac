#pragma once

#include <string_view>
#include <vector>

#include "engine/drawing/StyleColor.h"

namespace engine {

// <b>, <i>, <color=#ff7a59> or <color=accent>, and their ends.
struct TextTag {
  enum class Kind : std::uint8_t { Bold, Slanted, Color };
  Kind kind;
  bool closes = false;
  int byte = 0, end = 0;  // in the text
  StyleColor color;
};

// In their order. What has no partner is no tag but text.
std::vector<TextTag> FindTags(std::string_view text);

}  // namespace engine
