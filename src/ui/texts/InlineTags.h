#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/TextGap.h"
#include "framework/Engine.h"

namespace vessa {

// Splits a text into what the engine's Text can show, the small pictures, <image=coin> or <image=coin
// width=1.5>, and the links, <a href=privacy>Privacy Policy</a>. Tags that aren't exactly like that stay in
// the text.
struct InlineTags {
  struct Link {
    std::string target;
    int firstByte = 0, count = 0;  // range of bytes in the text
  };

  std::string text;
  std::vector<std::string> images;  // names of the pictures in the order of the text
  std::vector<TextGap> gaps;        // space that the text leaves for each picture
  std::vector<Link> links;

  static InlineTags Read(std::string_view source, float imageHeight, const std::string& linkColor);
};

}  // namespace vessa
