#pragma once

#include <string>

// Texts among the preferences that hold for one day, stored behind the ticks of its midnight and a "|".
namespace vessa::DayRecord {

std::string Read(const std::string& key);  // empty if it is of another day
void Write(const std::string& key, const std::string& text);

}  // namespace vessa::DayRecord
