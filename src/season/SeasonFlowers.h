#pragma once

#include <cstdint>
#include <vector>

#include "season/SeasonRecords.h"

// Functions about the flowers of the running season: which of them the garden shows, the rewards for bloomed
// ones, and which step of the guide is due.
namespace vessa::SeasonFlowers {

// Returns the flowers that the garden shows, sorted by ID.
std::vector<SeasonFlowerSaveData> GetSeasonFlowerCanShowUIDataList();
int GetFinishedFlowerCount();
int GetSeasonNormalFlowerCount();
bool HaveAllBloomed();
std::vector<int> GetSeasonUISeedDataList();  // IDs of flowers that aren't sown yet, at most four

int GetCurSpecialFlowerId();  // ID of the special flower that is growing; 0: none
void SetCurSpecialFlowerId(int flowerId);
// Whether the player can choose a special flower: all flowers of the season have bloomed, no special flower
// is growing, and there is one that he doesn't have.
bool CanChooseSpecialFlower();
bool IsFlowerClaimed(int flowerId);

// State of a reward for a number of bloomed flowers.
enum class LevelState : std::int32_t { CanGet, CanNotGet, HaveGot };
LevelState GetLevelState(int progressIndex);
bool CanShowSeasonRedDot();  // whether a reward can be taken or a seed can be sown

// Steps of the guide. Each function returns the ID of the first flower if its step is due, otherwise 0.
int CanShowClickSeedGuide();
int CanShowUpgradeFlowerGuide();
int CanShowGetProgressRewardGuide();
int CanShowClickCollectionGuide();

}  // namespace vessa::SeasonFlowers
