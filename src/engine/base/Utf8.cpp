#include "engine/base/Utf8.h"

#include <clocale>
#include <cwctype>

namespace engine {

static std::size_t GetLengthByFirst(unsigned char first)
{
  if (first < 0x80)
    return 1;
  if (first < 0xc2)
    return 0;
  if (first < 0xe0)
    return 2;
  if (first < 0xf0)
    return 3;
  return first < 0xf5 ? 4 : 0;
}

std::size_t utf8::CharacterLength(std::string_view text)
{
  const unsigned char first = text[0];
  const std::size_t length = GetLengthByFirst(first);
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

utf8::Character utf8::ReadCharacter(std::string_view text)
{
  const int length = int(CharacterLength(text));
  if (length == 0)
    return {0xFFFD, 1};
  char32_t code = length == 1 ? text[0] : text[0] & (0xFF >> (length + 1));
  for (int i = 1; i < length; ++i)
    code = code << 6 | (text[i] & 0x3F);
  return {code, length};
}

std::string utf8::Mend(std::string_view bytes)
{
  std::string text;
  text.reserve(bytes.size());
  while (!bytes.empty()) {
    std::size_t sound = 0;
    while (sound < bytes.size() && CharacterLength(bytes.substr(sound)) > 0)
      sound += CharacterLength(bytes.substr(sound));
    text += bytes.substr(0, sound);
    if (sound == bytes.size())
      break;
    text += "\uFFFD";
    bytes.remove_prefix(sound + 1);
  }
  return text;
}

static void Append(std::string& text, char32_t code)
{
  if (code < 0x80) {
    text += char(code);
    return;
  }
  const int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
  text += char((0xFF00 >> (more + 1) & 0xFF) | code >> 6 * more);
  for (int i = more; i-- > 0;)
    text += char(0x80 | (code >> 6 * i & 0x3F));
}

std::string utf8::ToLower(std::string_view text)
{
  static const locale_t letters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  std::string small;
  small.reserve(text.size());
  while (!text.empty()) {
    const std::size_t length = CharacterLength(text);
    if (length == 0)
      small += text[0];
    else
      Append(small, towlower_l(ReadCharacter(text).code, letters));
    text.remove_prefix(length == 0 ? 1 : length);
  }
  return small;
}

std::u16string utf8::ToUtf16(std::string_view text)
{
  std::u16string units;
  while (!text.empty()) {
    const auto [code, length] = ReadCharacter(text);
    if (code >= 0x10000) {
      units += char16_t(0xD7C0 + (code >> 10));
      units += char16_t(0xDC00 | (code & 0x3FF));
    } else {
      units += char16_t(code);
    }
    text.remove_prefix(length);
  }
  return units;
}

}  // namespace engine
