#pragma once

#include <any>
#include <optional>
#include <string>

#include "activities/cards/FlipCardRecords.h"
#include "data/DataProxy.h"
#include "net/DailyQuestion.h"

namespace vessa {

struct DataInitFinishArgs;
struct EnterTomorrowArgs;
struct FinishAllPaintArgs;
struct FinishLoadFlipCardRequestArgs;

// The flip cards that the server has ever named, and what the player has done with them. Each of his moves is
// on the disk, or nothing of it.
class FlipCardActivityProxy : public VitalDataProxy {
public:
  FlipCardActivityProxy() : VitalDataProxy("FlipCardActivityProxy", 2) {}
  static FlipCardActivityProxy* Get()  // null before its data set was made
  {
    return DataSets<ServerData>::Get<FlipCardActivityProxy>(ServerData::FlipCardActivity);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  using ActivityPtr = std::shared_ptr<const FlipCardActivityData>;
  ActivityPtr GetRunningActivity() const { return m_runningActivityData; }  // null: none
  ActivityPtr GetDataWithID(int activityId) const { return Find(activityId); }
  bool AssetExist() const { return m_assetExist; }  // its package is ready

  // What the player does. False: he can't, or has done so already.
  // For a token; it can be painted from now on. What he has painted already costs him none.
  bool TurnCard(int activityId, const std::string& picName);
  bool SetTaskFinish(int activityId, FlipCardTaskTypeEnum type);
  bool SetTaskCalimed(int activityId, FlipCardTaskTypeEnum type);
  std::optional<PlayerRewards> ClaimRewardPic(int activityId);  // nothing: he has it
  void SetHaveShowMainWindow(int activityId);

  // How far the player has come towards painting a picture of these cards without choosing colours. Null: it
  // is none of those that run.
  std::shared_ptr<ClickPaintRecord> GetClickPaintRecord(const std::string& picName);

  void TotalCheck();
  void AddInfos(const FinishLoadFlipCardRequestArgs& args);  // what the server has sent
  FlipCardActivityData* EditRunningActivity() { return m_runningActivityData.get(); }  // for developers

private:
  std::shared_ptr<FlipCardActivityData> Find(int activityId) const;
  void WriteSaveData();
  bool DoPatch(int oldVersion, int newVersion) override;

  void LoadAssets();
  void CheckRefreshTask();
  void CountPicture(FlipCardActivityData& activity);
  static void KeepTurned(const FlipCardActivityData& activity);
  void ChangeToken(FlipCardActivityData& activity, int delta);

  void OnDataInitFinish(const DataInitFinishArgs&);
  void OnEnterTomorrow(const EnterTomorrowArgs&) { CheckAll(); }
  void OnTimeChanged() { CheckAll(); }
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void CheckAll();
  template <class... Args>
  void RefreshEntrances(const Args&...);

  FlipCardActivitySaveData m_saveData;
  std::shared_ptr<FlipCardActivityData> m_runningActivityData;
  DailyQuestion m_question;
  bool m_isLoading = false;  // the package
  bool m_assetExist = false;
};

}  // namespace vessa
