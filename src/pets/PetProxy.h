#pragma once

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "pets/PetClothes.h"

namespace vessa {

// Reason for a change of the pet's clothes.
enum class CurrenPetStateChangedReason : std::int32_t {
  Unknow,
  DataInitFinished,
  FinishedPaint,
  EnterTomorrow,
  WearCloth,
  DataSync
};

// A pet and the clothes that it wears.
struct SinglePetSaveData {
  int id = 0;
  std::vector<int> clothIdList;  // IDs of the clothes that the pet wears
};
REFLECT(SinglePetSaveData, id, clothIdList)

// Saved on the device and in the player's account.
struct PetModuleSaveData {
  PetModuleState_Main systemState{};
  PetModuleState_Sub systemState_Sub{};
  std::string systemUnlockTime = "0001-01-01T00:00:00";
  std::vector<SinglePetSaveData> petList;
  std::vector<int> clothesIdList;  // IDs of the clothes that the player owns
  std::vector<int> tempValueInt;   // not used; kept for other versions of the game
  // Counts how often the pet was dressed, shown or hidden. When two devices are merged, the higher number
  // wins, because no times are stored. 0 in data of earlier versions of the game.
  int choices = 0;

  bool IsMet() const  // whether the player has touched the pet after its arrival
  {
    return systemState == PetModuleState_Main::Open &&
           (systemState_Sub == PetModuleState_Sub::Hide || systemState_Sub == PetModuleState_Sub::Show);
  }
};
REFLECT(PetModuleSaveData, systemState, systemState_Sub, systemUnlockTime, petList, clothesIdList,
        tempValueInt, choices)

// Saves the state of the pet and its clothes. The pet arrives one day after the game has first received the
// server's time. After that it can wear the clothes that the player wins.
class PetProxy : public VitalDataProxy {
public:
  PetProxy() : VitalDataProxy("PetProxy") {}
  static PetProxy* Get() { return DataSets<LocalData>::Get<PetProxy>(LocalData::Pet); }

  void Init() override;
  void Load() override;
  void Tick(float seconds) override;
  void WriteToFile() override;

  const PetModuleSaveData& GetSaveData() const { return m_data; }
  int GetTotalRemainUnlockSecond() const;
  const std::vector<SinglePetClothData>& GetClothes() const { return m_clothes; }
  const std::vector<int>& GetWornClothes() const;
  static int GetProgress(const SinglePetClothData& cloth);

  void PlayerHandle_Clicked();
  void PlayerHandle_ChangeDisplay(bool isShown);
  bool WearCloth(int clothId);
  void DoUploadData() const;
  // Merges the copy in the player's account. Everything that the player owns is kept.
  void MergeData(const std::string& netInfo);

private:
  using Reason = CurrenPetStateChangedReason;

  void MakeFirstPet();
  void ReadClothes(bool areAllLocked);
  void FixWearCloth();
  PetClothUnlockState CheckSingleClothState(const SinglePetClothData& cloth) const;
  bool IsMet() const { return m_data.IsMet(); }
  // updates the state of all clothes; after painting, the pet puts on what was won
  void CheckAllClothUnlock(Reason reason);
  void SystemStateChange(PetModuleState_Main main, PetModuleState_Sub sub);
  void InitUnlockTimeIfNeed();
  void BeginWait();
  void SystemCheck();
  void TrySendStatistic_PetStatus();

  void OnDataInitFinish();
  void OnUpdateNetTime();
  void OnFinishAllPaint() { CheckAllClothUnlock(Reason::FinishedPaint); }
  void OnEnterTomorrow() { CheckAllClothUnlock(Reason::EnterTomorrow); }
  void OnRequestCheckUnlockState() { CheckAllClothUnlock(Reason::EnterTomorrow); }
  void OnMyPictureSyncFinish();

  PetModuleSaveData m_data;
  DateTime m_unlockTime;  // m_data.systemUnlockTime as a DateTime: when the pet arrives
  std::vector<SinglePetClothData> m_clothes;
};

}  // namespace vessa
