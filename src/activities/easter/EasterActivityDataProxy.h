#pragma once

#include <any>

#include "activities/easter/EasterRecords.h"
#include "data/DataProxy.h"

namespace vessa {

struct EnterTomorrowArgs;
struct RefreshNetGlobalConfigArgs;

// Easter week: a scene opens each day, counted from the player's first visit, and each opened scene brings a
// gift.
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

  EasterActivityData* GetData() const { return m_saveData.easterActivityData.get(); }  // null: no Easter yet
  bool IsAssetExist() const { return m_isAssetExist; }

  // False: that isn't the next step. Both are written at once.
  bool SetLevelStatus(int id, EasterActivityLevelStatus status);
  bool SetGiftStatus(int id, EasterActivityGiftStatus status);
  bool PayGift(int id);                 // and marks it; false: it can't be fetched
  bool SetAllLevelStatusToCanUnlock();  // false: none was locked
  bool ResetNeedRedTip();               // false: the player was here before
  void Store();                         // after a change of an egg
  void MoveWeek(DateTime start);        // for developers, until the end of the run

  // A visit lasts as long as the week's windows show. They may outlast the week, and so does the package.
  void SetInActivity() { m_inActivity = true; }
  float SetOutActivityAndGetTime();  // seconds of the visit; -1: there was no Easter yet

private:
  void TotalCheck();
  bool Open();
  void AskForPackage();
  void OpenPackage();
  void ReleasePackage();
  bool UnlockUntil(DateTime time, bool sendMsg);
  void CheckSetGiftStatusWhenLevelUnlock();
  void OnTime() { CheckIfLoaded(); }
  void OnEnterTomorrow(const EnterTomorrowArgs&) { CheckIfLoaded(); }
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { CheckIfLoaded(); }
  void CheckIfLoaded();

  DateTime GetEnd() const { return m_start.AddDays(7).AddSeconds(-1); }

  DateTime m_start{2024, 3, 25};
  EasterActivitySaveData m_saveData;
  bool m_isLoading = false;     // the package
  bool m_isAssetExist = false;  // it is there
  bool m_inActivity = false;
  float m_lastCheckTime = 0;
};

namespace NetDataHelper {

EasterActivityData* GetValidEasterActivityData();  // null: it can't be shown now
EasterActivityData* GeEasterActivityData();        // also when it is over
bool SetEasterAcitityLevelStatus(int id, EasterActivityLevelStatus status);
bool SetEasterAcitityGiftStatus(int id, EasterActivityGiftStatus status);
bool PayEasterGift(int id);           // and marks it; false: it can't be fetched
bool SetAllLevelStatusToCanUnlock();  // false: none was locked
bool ResetEasterActivityNeedRedTip();
void SetInEasterActivity();
float SetOutEasterActivityAndGetTime();

}  // namespace NetDataHelper

}  // namespace vessa
