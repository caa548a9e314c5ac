#pragma once

#include <string>
#include <utility>
#include <vector>

#include "config/TableRows.h"
#include "data/PetTypes.h"

namespace vessa {

enum class PetClothUnlockCondition : std::int32_t { Open, ActivityDay, FinishedPic, FinishedPic_Classify };

// A thing that the pet can wear. Who meets its condition may paint its picture, and who has painted that owns
// it.
struct SinglePetClothData {
  const GameConfig::PetClothingTableData* row = nullptr;
  PetClothUnlockCondition unlockType{};
  std::string unlockStr;  // a class of pictures
  int unlockInt = 0;      // the count that is needed; 0: there is none to reach
  PetClothUnlockState state{};
  bool haveOwn = false;
};

// Pet and clothes, as screens ask for them.
namespace DataHelper {

std::pair<PetModuleState_Main, PetModuleState_Sub> GetCurrentPetSystemState();
int GetPetRemainTime_Second();                // until the pet moves in; a day while that isn't known
const std::vector<int>& GetWornPetClothes();  // the last one was put on last
const std::vector<SinglePetClothData>& GetPetClothes();  // all there are
const SinglePetClothData* GetPetClothDataById(int clothId);
int GetClothUnlockProcessById(int clothId);  // towards unlockInt
const std::string& GetClothPicture(const SinglePetClothData& cloth);  // what wins it

void PlayerHandle_ClickPetBtn();
void PlayerHandle_ChangePetSystemState(bool isShown);
// Takes off what is worn in the same place. False: there is no such thing.
bool PlayerHandle_WearCloth(int clothId);
void PlayerHandle_UploadData();

}  // namespace DataHelper
}  // namespace vessa
