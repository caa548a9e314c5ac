#pragma once

#include <string_view>

#include "data/PicData.h"
#include "engine/base/Math.h"

// Texts and numbers of the server's records as values.
namespace vessa::ConfigParserUtil {

Color StringToIntRGBAColor(std::string_view text);  // "255,0,0" or "255,0,0,128"; white for anything else
PictureExtraType IntToPicExtraType(int value);
PicUnlockType StringToPicUnlockType(std::string_view text);

}  // namespace vessa::ConfigParserUtil
