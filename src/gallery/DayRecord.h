#pragma once

#include <string>

// Texts in the preferences that are only valid for one day. They are stored as the ticks of that day's
// midnight, a "|" and the text.
namespace vessa::DayRecord {

std::string Read(const std::string& key);  // empty if no text was stored today
void Write(const std::string& key, const std::string& text);

}  // namespace vessa::DayRecord
