#include "ui/texts/UITextTools.h"

#include "config/Texts.h"
#include "engine/base/Format.h"
#include "framework/tools/ColorTools.h"

namespace vessa {

std::string UITextTools::KeepSpacesTogether(std::string text)
{
  for (std::size_t at = text.find(' '); at != text.npos; at = text.find(' ', at))
    text.replace(at, 1, "\u00a0");
  return text;
}

std::string UITextTools::AddStyleSymbol(const std::string& text, TextStyle style)
{
  switch (style) {
    case TextStyle::b:
      return "<b>" + text + "</b>";
    case TextStyle::i:
      return "<i>" + text + "</i>";
    default:
      return text;
  }
}

std::string UITextTools::EncodeColor24(Color color)
{
  return EncodeColor32(color).substr(0, 6);
}

std::string UITextTools::EncodeColor32(Color color)
{
  return ColorTools::EncodeColor32(color);
}

std::string UITextTools::EncodeAlpha(float alpha)
{
  return EncodeColor32({0, 0, 0, alpha}).substr(6);
}

std::string UITextTools::EncodeColor(const std::string& text, Color color)
{
  return "[c][" + EncodeColor24(color) + "]" + text + "[-][/c]";
}

std::string UITextTools::AddColorSymbol(const std::string& text, Color color)
{
  return "<color=#" + EncodeColor32(color) + ">" + text + "</color>";
}

std::string UITextTools::AddSymbols(std::string text,
                                    const std::vector<std::variant<TextStyle, Color>>& symbols)
{
  for (const auto& symbol : symbols) {
    if (const auto* const style = std::get_if<TextStyle>(&symbol))
      text = AddStyleSymbol(text, *style);
    else
      text = AddColorSymbol(text, std::get<Color>(symbol));
  }
  return text;
}

static float ReadPair(std::string_view text, std::size_t index)
{
  const auto digit = [&](std::size_t i) { return ColorTools::HexToDecimal(i < text.size() ? text[i] : 'F'); };
  return float(digit(index) * 16 + digit(index + 1)) / 255;
}

Color UITextTools::ParseColor24(std::string_view text, int offset)
{
  return {ReadPair(text, offset), ReadPair(text, offset + 2), ReadPair(text, offset + 4)};
}

Color UITextTools::ParseColor32(std::string_view text, int offset)
{
  Color color = ParseColor24(text, offset);
  color.a = ReadPair(text, offset + 6);
  return color;
}

float UITextTools::ParseAlpha(std::string_view text, int index)
{
  return ReadPair(text, index + 1);
}

std::string UITextTools::GetTimeShowStr(TimeSpan duration)
{
  using DataHelper::GetLocalizationText;
  if (duration.TotalHours() > 24)
    return Format(GetLocalizationText("{0}d {1}h"), duration.Days(), duration.Hours());
  if (duration.TotalHours() >= 1)
    return Format(GetLocalizationText("{0}h {1}m"), int(duration.TotalHours()), duration.Minutes());
  const TimeSpan rest = std::max(duration, TimeSpan());
  return Format(GetLocalizationText("{0}m {1}s"), rest.Minutes(), rest.Seconds());
}

}  // namespace vessa
