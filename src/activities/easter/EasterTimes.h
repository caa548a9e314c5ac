#pragma once

#include <string>

#include "engine/DateTime.h"
#include "framework/Engine.h"

namespace vessa {

std::string GetEasterClock(TimeSpan rest);  // "30:05:00"
std::string GetEasterRest(TimeSpan rest);   // for the ways in: "7 days", "2 hours", "1 hour"

}  // namespace vessa
