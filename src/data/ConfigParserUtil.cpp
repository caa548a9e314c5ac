#include "data/ConfigParserUtil.h"

#include "framework/tools/ParseHelper.h"

namespace vessa {

Color ConfigParserUtil::StringToIntRGBAColor(std::string_view text)
{
  std::vector<int> parts;
  for (const std::string_view part : ParseHelper::Split(text, ',')) {
    if (!part.empty())
      parts.push_back(ParseHelper::TryParseInt(part, 255));
  }
  if (parts.size() < 3)
    return {};
  return {parts[0] / 255.0f, parts[1] / 255.0f, parts[2] / 255.0f, parts.size() > 3 ? parts[3] / 255.0f : 1};
}

PictureExtraType ConfigParserUtil::IntToPicExtraType(int value)
{
  return value == 1 ? PictureExtraType::Featured : PictureExtraType::none;
}

PicUnlockType ConfigParserUtil::StringToPicUnlockType(std::string_view text)
{
  return text.empty() ? PicUnlockType::None : text == "1" ? PicUnlockType::Video : PicUnlockType::Unknown;
}

}  // namespace vessa
