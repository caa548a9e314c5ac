#include "engine/base/JsonText.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/Utf8.h"

namespace engine {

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
    const std::size_t length = utf8::CharacterLength(text);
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
