#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "framework/Engine.h"
#include "framework/Result.h"

// Colours as numbers and as the text RRGGBBAA that preferences hold.
namespace vessa::ColorTools {

std::int32_t ColorToInt(Color color);
std::string EncodeColor32(Color color);
// Reads the first 8 digits; a character that is none counts as 15. Fails on a shorter text.
Result<Color> ParseColor32(std::string_view text);
int HexToDecimal(char digit);

}  // namespace vessa::ColorTools
