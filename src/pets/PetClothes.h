#pragma once

#include <string>
#include <utility>
#include <vector>

#include "config/TableRows.h"
#include "data/PetTypes.h"

namespace vessa {

enum class PetClothUnlockCondition : std::int32_t { Open, ActivityDay, FinishedPic, FinishedPic_Classify };

// One thing that the pet can wear. The player owns some from the start. For each other one, he must meet a
// condition and then finish its picture.
struct SinglePetClothData {
  const GameConfig::PetClothingTableData* row = nullptr;
  PetClothUnlockCondition unlockType{};
  std::string unlockStr;  // name of a picture class, for FinishedPic_Classify
  int unlockInt = 0;      // number of days or pictures that the condition requires; 0: can't be unlocked
  PetClothUnlockState state{};
  bool haveOwn = false;
};

// Access to the pet and its clothes for the rest of the game.
namespace DataHelper {

std::pair<PetModuleState_Main, PetModuleState_Sub> GetCurrentPetSystemState();
// seconds until the pet arrives; a day if that isn't known yet or the pet is already there
int GetPetRemainTime_Second();
const std::vector<int>& GetWornPetClothes();             // IDs, in the order in which the clothes were put on
const std::vector<SinglePetClothData>& GetPetClothes();  // all clothes in the game, also locked ones
const SinglePetClothData* GetPetClothDataById(int clothId);
// number of days or pictures that the player has reached for the unlock condition, at most unlockInt
int GetClothUnlockProcessById(int clothId);
// name of the picture that must be painted to get the thing
const std::string& GetClothPicture(const SinglePetClothData& cloth);

void PlayerHandle_ClickPetBtn();
void PlayerHandle_ChangePetSystemState(bool isShown);
// Lets the pet wear this thing instead of another one of the same type. Returns false if the thing doesn't
// exist.
bool PlayerHandle_WearCloth(int clothId);
void PlayerHandle_UploadData();

}  // namespace DataHelper
}  // namespace vessa
