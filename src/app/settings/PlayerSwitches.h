#pragma once

namespace vessa {

// The switches that the game itself has in its settings.
void AddPlayerSwitches();

}  // namespace vessa
