#pragma once

#include <string>

#include "framework/SystemLanguage.h"

// Texts for the splash, before language packs and settings are loaded. They come from a small table that
// ships with the game.
namespace vessa::EarlyLocalization {

// A key that the table doesn't have is its own text; a language without the text gives the English one.
std::string GetText(const std::string& key);
std::string GetText(const std::string& key, SystemLanguage language);
SystemLanguage GetCurrentLanguage();

std::string GetLoadingTextKey();          // for this time of the day
std::string GetLoadingTextKey(int hour);  // 0 to 23

}  // namespace vessa::EarlyLocalization
