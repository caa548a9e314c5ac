#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/TextGap.h"
#include "framework/Engine.h"

namespace vessa {

// A text with small pictures, <image=coin> or <image=coin width=1.5>, and links, <a href=privacy>Privacy
// Policy</a>, as the engine's text can show it. Whatever isn't quite such a tag stays as text.
struct InlineTags {
  struct Link {
    std::string target;
    int firstByte = 0, count = 0;  // in the text
  };

  std::string text;
  std::vector<std::string> images;  // their names, in order
  std::vector<TextGap> gaps;        // one for each
  std::vector<Link> links;

  static InlineTags Read(std::string_view source, float imageHeight, const std::string& linkColor);
};

}  // namespace vessa
