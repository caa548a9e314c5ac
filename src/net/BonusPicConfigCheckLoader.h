#pragma once

#include <string>
#include <vector>

#include "framework/Engine.h"

// Fetch the records and addresses of those pictures that no list knows. What is known, built in or asked for
// already is left out, so whole lists can be handed over at any time, also before the data is there.
namespace vessa {

// For the player's works.
namespace PicConfigCheckLoader {
void TryToCheckLoadConfig(const std::vector<std::string>& picNames);
}

// For prizes that are not won yet: their records don't make them the player's.
namespace BonusPicConfigCheckLoader {
void CheckToLoadBonusConfig(const std::vector<std::string>& picNames);
bool IsThereNone(const std::string& picName);  // the server has answered without it
}  // namespace BonusPicConfigCheckLoader

}  // namespace vessa
