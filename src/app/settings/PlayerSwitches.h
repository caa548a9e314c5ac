#pragma once

namespace vessa {

// Adds the game's own switches to the settings.
void AddPlayerSwitches();

}  // namespace vessa
