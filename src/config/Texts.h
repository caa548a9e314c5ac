#pragma once

#include <string>

#include "framework/SystemLanguage.h"

// The game's texts, in the language of the device. They stand in assets/texts/, in a file for each feature;
// whoever adds a key there adds it to each language.
namespace vessa::DataHelper {

// The key itself where neither this language nor English has it.
std::string GetLocalizationText(const std::string& key);
SystemLanguage GetCurrentLanguage();
std::string LocalizeNumber(std::string number);  // "1.5" with the decimal sign of this language

}  // namespace vessa::DataHelper
