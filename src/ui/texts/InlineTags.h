#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/TextGap.h"
#include "framework/Engine.h"

namespace vessa {

// A text with small pictures, <image=coin> or <image=coin width=1.5>, and links, <a href=privacy>Privacy
// Policy</a>, after its tags have been read. Invalid tags stay in the text.
struct InlineTags {
  struct Link {
    std::string target;
    int firstByte = 0, count = 0;  // position and length of the link's words, in bytes of "text"
  };

  std::string text;
  std::vector<std::string> images;  // names of the pictures in the order of the text
  std::vector<TextGap> gaps;        // space that the text leaves for each picture
  std::vector<Link> links;

  static InlineTags Read(std::string_view source, float imageHeight, const std::string& linkColor);
};

}  // namespace vessa
