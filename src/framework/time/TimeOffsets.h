#pragma once

#include <string>

#include "framework/Engine.h"

// Offsets by which developers have moved the game clock: days, hours, minutes and seconds. They are stored as
// preferences and apply again after a restart.
namespace vessa::TimeOffsets {

inline constexpr char days[] = "active_date_count", hours[] = "active_hour_count",
                      minutes[] = "active_min_count", seconds[] = "active_second_count";

// Applies the offsets in this run. Only the developers' program calls this function.
void Follow();
double GetSeconds();  // Returns the sum of all offsets, or 0 if Follow() wasn't called.

void Add(const std::string& part, int count);
void Set(double seconds);  // Replaces all offsets.

}  // namespace vessa::TimeOffsets
