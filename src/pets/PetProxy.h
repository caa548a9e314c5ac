#pragma once

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "pets/PetClothes.h"

namespace vessa {

struct DataInitFinishArgs;
struct EnterTomorrowArgs;
struct FinishAllPaintArgs;
struct MyPictureSyncFinishArgs;
struct RefreshNetGlobalConfigArgs;
struct UpdateNetTimeArgs;

// Why clothes have changed.
enum class CurrenPetStateChangedReason : std::int32_t {
  Unknow,
  DataInitFinished,
  FinishedPaint,
  EnterTomorrow,
  WearCloth,
  DataSync
};

struct SinglePetSaveData {
  int id = 0;
  std::vector<int> clothIdList;  // worn
};
REFLECT(SinglePetSaveData, id, clothIdList)

// Stored here, and in the player's account.
struct PetModuleSaveData {
  PetModuleState_Main systemState{};
  PetModuleState_Sub systemState_Sub{};
  std::string systemUnlockTime = "0001-01-01T00:00:00";
  std::vector<SinglePetSaveData> petList;
  std::vector<int> clothesIdList;  // owned
  std::vector<int> tempValueInt;   // kept for others
};
REFLECT(PetModuleSaveData, systemState, systemState_Sub, systemUnlockTime, petList, clothesIdList,
        tempValueInt)

// The pet moves in a day after the server has first told the time. From then on it wears what the player has
// won for it.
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
  // With the copy in the account. Nothing that is owned is lost.
  void MergeData(const std::string& netInfo);

private:
  using Reason = CurrenPetStateChangedReason;

  void MakeFirstPet();
  void ReadClothes(bool areAllLocked);
  void FixWearCloth();
  PetClothUnlockState CheckSingleClothState(const SinglePetClothData& cloth) const;
  bool IsMet() const;
  void CheckAllClothUnlock(Reason reason);  // who has just painted for clothes wears them
  void SystemStateChange(PetModuleState_Main main, PetModuleState_Sub sub);
  void InitUnlockTimeIfNeed();
  void BeginWait();
  void SystemCheck();
  void TrySendStatistic_PetStatus() const;

  void OnDataInitFinish(const DataInitFinishArgs&);
  void OnUpdateNetTime(const UpdateNetTimeArgs&);
  void OnFinishAllPaint(const FinishAllPaintArgs&) { CheckAllClothUnlock(Reason::FinishedPaint); }
  void OnEnterTomorrow(const EnterTomorrowArgs&) { CheckAllClothUnlock(Reason::EnterTomorrow); }
  void OnRequestCheckUnlockState() { CheckAllClothUnlock(Reason::EnterTomorrow); }
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { TrySendStatistic_PetStatus(); }
  void OnMyPictureSyncFinish(const MyPictureSyncFinishArgs&);

  PetModuleSaveData m_data;
  DateTime m_unlockTime;  // as the record has it
  std::vector<SinglePetClothData> m_clothes;
};

}  // namespace vessa
