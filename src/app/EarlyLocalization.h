#pragma once

#include <string>

#include "framework/SystemLanguage.h"

// Texts for the splash screen, which is shown before language packs and settings are loaded. They are in a
// small table that ships with the game.
namespace vessa::EarlyLocalization {

// Returns the key itself if the table doesn't have it, and the English text if the language has none.
std::string GetText(const std::string& key);
std::string GetText(const std::string& key, SystemLanguage language);
SystemLanguage GetCurrentLanguage();

std::string GetLoadingTextKey();          // key of the greeting for the present time of day
std::string GetLoadingTextKey(int hour);  // 0 to 23

}  // namespace vessa::EarlyLocalization
