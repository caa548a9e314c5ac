#pragma once

#include "framework/tools/ParseHelper.h"
#include "framework/tools/StaticTool.h"

// Converts timestamps (seconds since 1970 UTC), and keeps older names of some parsers.
namespace vessa::StaticTools_parse {

using ParseHelper::TryParseInt;
using ZephTools::ParseEnum;
using ZephTools::TryParseEnum;

DateTime TimeTickToDt_UTC(std::int64_t seconds);
DateTime TimeTickToDt_Local(std::int64_t seconds);
std::int64_t DtToTimeTick_UTC(DateTime localTime);
std::int64_t GetNextDayMidnightUnixTimestamp();  // uses the game clock

}  // namespace vessa::StaticTools_parse
