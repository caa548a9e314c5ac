#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "framework/Engine.h"
#include "framework/Result.h"

// Converts colours to numbers and to the text RRGGBBAA.
namespace vessa::ColorTools {

std::int32_t ColorToInt(Color color);
std::string EncodeColor32(Color color);
// Reads the first 8 hexadecimal digits. Other characters count as 15. Fails if the text is shorter.
Result<Color> ParseColor32(std::string_view text);
int HexToDecimal(char digit);

}  // namespace vessa::ColorTools
