#pragma once

#include <string_view>

#include "data/PicData.h"
#include "engine/base/Math.h"

// Converts texts and numbers in server records to values.
namespace vessa::ConfigParserUtil {

// "255,0,0" or "255,0,0,128"; white for anything else
Color StringToIntRGBAColor(std::string_view text);
PictureExtraType IntToPicExtraType(int value);
PicUnlockType StringToPicUnlockType(std::string_view text);

}  // namespace vessa::ConfigParserUtil
