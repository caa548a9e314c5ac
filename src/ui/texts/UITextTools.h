#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Math.h"
#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa::UITextTools {

enum class TextStyle : std::int32_t { None, b, i, u, s, sub, sup };
REFLECT_ENUM(TextStyle, None, b, i, u, s, sub, sup)

std::string AddStyleSymbol(const std::string& text, TextStyle style);  // only bold and italic add a tag
std::string AddColorSymbol(const std::string& text, Color color);
// Adds several tags around a text. The first one is innermost.
std::string AddSymbols(std::string text, const std::vector<std::variant<TextStyle, Color>>& symbols);

std::string KeepSpacesTogether(std::string text);  // replaces spaces so that no line breaks at them

// Reads a colour from hexadecimal digits, starting at the offset. Missing and invalid digits count as F.
Color ParseColor24(std::string_view text, int offset = 0);
Color ParseColor32(std::string_view text, int offset = 0);
inline Color ParseColor(std::string_view text, int offset = 0)
{
  return ParseColor24(text, offset);
}
float ParseAlpha(std::string_view text, int index);  // reads the two hexadecimal digits after the index
std::string EncodeColor24(Color color);
std::string EncodeColor32(Color color);
std::string EncodeAlpha(float alpha);
inline std::string EncodeColor(Color color)
{
  return EncodeColor24(color);
}
// Returns a text such as "[c][FF7A59]text[-][/c]".
std::string EncodeColor(const std::string& text, Color color);

std::string GetTimeShowStr(TimeSpan duration);  // returns a text such as "1d 2h", "2h 3m" or "3m 4s"

}  // namespace vessa::UITextTools
