#pragma once

#include "activities/easter/EasterRecords.h"

// Opens the egg game and gives access to the saved eggs.
namespace vessa::EasterEggMemoryData {

// Opens the game with the egg of a scene, 0 to 3. Existing decorations are kept.
void LoadGame(int sceneIndex);

// Returns the egg of a scene; creates it if the player hasn't decorated it yet. Without event data the eggs
// aren't saved and exist only until the program ends.
EasterGameRecord& GetRecord(int sceneIndex);
void ResetGame(int sceneIndex);
void Store();  // saves all eggs; called after each change

// whether the decoration must still be unlocked with a video
bool CheckNeedRemoveAd(SelectType type, int index);
void MarkRemoveAd(SelectType type, int index);  // unlocks the decoration after its video was watched

}  // namespace vessa::EasterEggMemoryData
