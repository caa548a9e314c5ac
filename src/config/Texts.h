#pragma once

#include <string>

#include "framework/SystemLanguage.h"

// Returns the game's texts in the language of the device. They are in assets/texts/, with one file for each
// feature. A new key needs a text in every language.
namespace vessa::DataHelper {

// Returns the key itself if there is no text in this language or in English.
std::string GetLocalizationText(const std::string& key);
SystemLanguage GetCurrentLanguage();
// Replaces the point in "1.5" by the decimal separator of this language.
std::string LocalizeNumber(std::string number);

}  // namespace vessa::DataHelper
