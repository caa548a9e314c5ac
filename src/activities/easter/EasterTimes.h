#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

namespace vessa {

std::string GetEasterClock(TimeSpan rest);  // "30:05:00"
std::string GetEasterRest(TimeSpan rest);   // for the ways in: "Up to 7 days", "Last hour"

}  // namespace vessa
