#pragma once

#include <string>

#include "framework/Engine.h"

// By how much developers have moved the game clock: days, hours, minutes and seconds. They are stored, so
// that the next start goes on there.
namespace vessa::TimeOffsets {

inline constexpr char days[] = "active_date_count", hours[] = "active_hour_count",
                      minutes[] = "active_min_count", seconds[] = "active_second_count";

// The clock follows them from now on in this run. The players' program never asks for it.
void Follow();
double GetSeconds();  // all together; 0 as long as nobody follows them

void Add(const std::string& part, int count);
void Set(double seconds);  // instead of all that there was

}  // namespace vessa::TimeOffsets
