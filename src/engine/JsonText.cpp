#include "engine/JsonText.h"

#include <algorithm>
#include <cstdio>

namespace engine {

// The length of the character at the front; 0 where it is broken.
static std::size_t CharacterLength(std::string_view text)
{
  const unsigned char first = text[0];
  const std::size_t length = first < 0x80   ? 1
                             : first < 0xc2 ? 0
                             : first < 0xe0 ? 2
                             : first < 0xf0 ? 3
                             : first < 0xf5 ? 4
                                            : 0;
  if (length > text.size())
    return 0;
  for (std::size_t i = 1; i < length; ++i) {
    if ((text[i] & 0xc0) != 0x80)
      return 0;
  }
  const unsigned char second = length > 1 ? text[1] : 0;
  const bool isOverlong = (first == 0xe0 && second < 0xa0) || (first == 0xf0 && second < 0x90);
  const bool isOutside = (first == 0xed && second >= 0xa0) || (first == 0xf4 && second >= 0x90);
  return isOverlong || isOutside ? 0 : length;
}

static bool IsPlain(char letter)
{
  return letter >= ' ' && letter != '"' && letter != '\\';
}

void json::WriteText(std::string_view text, std::string& out)
{
  out += '"';
  while (!text.empty()) {
    const std::size_t plain = std::ranges::find_if_not(text, IsPlain) - text.begin();
    out += text.substr(0, plain);
    text.remove_prefix(plain);
    if (text.empty())
      break;
    const std::size_t length = CharacterLength(text);
    const char first = text[0];
    if (length == 0) {
      out += "\uFFFD";
    } else if (first == '"' || first == '\\') {
      out += {'\\', first};
    } else if (first >= 0 && first < ' ') {
      char code[8];
      std::snprintf(code, sizeof code, "\\u%04x", first);
      out += code;
    } else {
      out += text.substr(0, length);
    }
    text.remove_prefix(std::max<std::size_t>(length, 1));
  }
  out += '"';
}

}  // namespace engine
