#pragma once

#include "activities/easter/EasterRecords.h"

// The egg game, as the rest of the event knows it, and what it stores.
namespace vessa::EasterEggMemoryData {

// Opens the game on the egg of a scene, 0 to 3. What has been done to it stays.
void LoadGame(int sceneIndex);

// Is made if nobody has touched this egg. Until the player's first Easter it lasts as long as the run.
EasterGameRecord& GetRecord(int sceneIndex);
void ResetGame(int sceneIndex);
void Store();  // after each finished touch

bool CheckNeedRemoveAd(SelectType type, int index);  // it is still behind a video
void MarkRemoveAd(SelectType type, int index);       // which has been watched

}  // namespace vessa::EasterEggMemoryData
