#pragma once

#include <any>

#include "activities/easter/EasterRecords.h"
#include "data/DataProxy.h"

namespace vessa {

// Manages the Easter event, which comes each year in the week that ends with Easter Sunday. Four scenes, each
// with an egg to decorate, unlock one day after another, starting with the player's first start during the
// event. Each opened scene but the first earns a gift.
class EasterActivityDataProxy : public VitalDataProxy {
public:
  EasterActivityDataProxy() : VitalDataProxy("EasterActivityDataProxy") {}
  static EasterActivityDataProxy* Get()
  {
    return DataSets<ServerData>::Get<EasterActivityDataProxy>(ServerData::EasterActivity);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;
  void Tick(float seconds) override;

  // null until the player's first Easter event
  EasterActivityData* GetData() const { return m_saveData.easterActivityData.get(); }
  bool IsAssetExist() const { return m_isAssetExist; }

  // SetLevelStatus() and SetGiftStatus() set the next status of a scene or gift and save at once. They return
  // false if "status" isn't the next one.
  bool SetLevelStatus(int id, EasterActivityLevelStatus status);
  bool SetGiftStatus(int id, EasterActivityGiftStatus status);
  bool PayGift(int id);  // pays the gift and marks it as received; returns false if it can't be received
  // makes all locked scenes ready to unlock; returns false if there were none or the event is closed
  bool SetAllLevelStatusToCanUnlock();
  bool ResetNeedRedTip();         // removes the red dot of the new event; returns false if there was none
  void Store();                   // saves at once
  void MoveWeek(DateTime start);  // for developers: changes the event's dates until the program ends

  // Starts a visit, which lasts as long as the event's main window is open. If the event ends during a visit,
  // its package stays loaded until the visit ends.
  void SetInActivity() { m_inActivity = true; }
  // ends the visit; returns its length in seconds, or -1 without event data
  float SetOutActivityAndGetTime();

private:
  void TotalCheck();
  bool Open();
  void AskForPackage();
  void OpenPackage();
  void ReleasePackage();
  bool UnlockUntil(DateTime time, bool sendMsg);
  void CheckSetGiftStatusWhenLevelUnlock();
  void CheckIfLoaded();

  DateTime GetEnd() const { return m_start.AddDays(7).AddSeconds(-1); }

  DateTime m_start;        // first day of this year's event
  bool m_isMoved = false;  // whether MoveWeek() has changed the dates
  EasterActivitySaveData m_saveData;
  bool m_isLoading = false;     // whether the asset package is being loaded
  bool m_isAssetExist = false;  // whether the asset package is loaded
  bool m_inActivity = false;
  float m_lastCheckTime = 0;
};

namespace NetDataHelper {

EasterActivityData* GetValidEasterActivityData();  // null if the event isn't open or its package isn't loaded
// returns the event's data even if the event has ended; null if there is none
EasterActivityData* GeEasterActivityData();
bool SetEasterAcitityLevelStatus(int id, EasterActivityLevelStatus status);
bool SetEasterAcitityGiftStatus(int id, EasterActivityGiftStatus status);
bool PayEasterGift(int id);  // pays the gift and marks it as received; returns false if it can't be received
// makes all locked scenes ready to unlock; returns false if there were none or the event is closed
bool SetAllLevelStatusToCanUnlock();
bool ResetEasterActivityNeedRedTip();
void SetInEasterActivity();
float SetOutEasterActivityAndGetTime();

}  // namespace NetDataHelper

}  // namespace vessa
