#pragma once

// Registers the entrances of the daily check-in and of the Valentine and Christmas events. After the start of
// the game, the check-in window opens once automatically.
namespace vessa::SignEntrance {

void Begin();  // called at each start of the game

}  // namespace vessa::SignEntrance
