#pragma once

#include <string>

#include "engine/DateTime.h"
#include "framework/Engine.h"

// What screens and logic ask of the player's data. Before its owner is ready, each question has its safe
// answer.
namespace vessa::DataHelper {

bool IsBuiltinPicData(const std::string& picName);
bool IsPictureHasFinished(const std::string& picName);
bool IsPicHaveFinished(const std::string& picName);  // at any time, also if it was deleted since
bool IsDarkMode();                                   // whether player and device want the dark skin now
DateTime GetDate();                                  // of the game clock, in the device's time zone

}  // namespace vessa::DataHelper
