#pragma once

#include <string>
#include <vector>

#include "framework/Engine.h"

// Functions that request the records and file addresses of pictures that aren't in any loaded list. Names
// that are known, built in or already requested are skipped, so whole lists can be passed at any time, even
// before the stored data is loaded.
namespace vessa {

// Requests the records of pictures that the player has painted.
namespace PicConfigCheckLoader {
void TryToCheckLoadConfig(const std::vector<std::string>& picNames);
}

// Requests the records of prizes that the player can win or has won. Loading them doesn't add them to his
// pictures.
namespace BonusPicConfigCheckLoader {
void CheckToLoadBonusConfig(const std::vector<std::string>& picNames);
// whether the server has answered that it doesn't know this picture
bool IsThereNone(const std::string& picName);
}  // namespace BonusPicConfigCheckLoader

}  // namespace vessa
