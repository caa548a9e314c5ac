#pragma once

#include <string_view>

#include "data/PicData.h"
#include "engine/base/Math.h"

// Converts texts and numbers in server records to values.
namespace vessa::ConfigParserUtil {

// Reads a colour such as "255,0,0" or, with alpha, "255,0,0,128". Returns white if there are fewer than three
// numbers.
Color StringToIntRGBAColor(std::string_view text);
PictureExtraType IntToPicExtraType(int value);
PicUnlockType StringToPicUnlockType(std::string_view text);

}  // namespace vessa::ConfigParserUtil
