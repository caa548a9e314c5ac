#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

namespace vessa {

std::string GetEasterClock(TimeSpan rest);  // hours, minutes and seconds, such as "30:05:00"
// remaining time for entrances, such as "Up to 7 days" or "Last hour"
std::string GetEasterRest(TimeSpan rest);

}  // namespace vessa
