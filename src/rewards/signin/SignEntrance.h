#pragma once

// Registers the entrances of the daily check-in and of the Valentine and Christmas events. Once after each
// start of the game, a check-in window opens automatically if the player can check in.
namespace vessa::SignEntrance {

void Begin();  // called at each start of the game

}  // namespace vessa::SignEntrance
