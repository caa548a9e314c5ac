#pragma once

#include <any>
#include <optional>
#include <string>

#include "activities/cards/FlipCardRecords.h"
#include "data/DataProxy.h"
#include "net/DailyQuestion.h"

namespace vessa {

class BaseWindow;
struct FinishLoadFlipCardRequestArgs;

// Manages the flip card events: all that the server has ever announced, and what the player has done in them.
// Each action is saved completely or not at all.
class FlipCardActivityProxy : public VitalDataProxy {
public:
  FlipCardActivityProxy() : VitalDataProxy("FlipCardActivityProxy", 2) {}
  static FlipCardActivityProxy* Get()  // null until the data set has been created
  {
    return DataSets<ServerData>::Get<FlipCardActivityProxy>(ServerData::FlipCardActivity);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  using ActivityPtr = std::shared_ptr<const FlipCardActivityData>;
  // null if no event is running or its package isn't loaded
  ActivityPtr GetRunningActivity() const { return m_runningActivityData; }
  ActivityPtr GetDataWithID(int activityId) const { return Find(activityId); }
  bool AssetExist() const { return m_assetExist; }  // whether the event's asset package is loaded

  // Turns a card for one token and unlocks its picture. If the picture is already painted, the player keeps
  // the token. Returns false if he has none or the card is already turned.
  bool TurnCard(int activityId, const std::string& picName);
  // SetTaskFinish() makes the token of a task ready to collect, SetTaskCalimed() pays it. They return false
  // if the task isn't in the right state for that.
  bool SetTaskFinish(int activityId, FlipCardTaskTypeEnum type);
  bool SetTaskCalimed(int activityId, FlipCardTaskTypeEnum type);
  // Pays the prize and returns it. Returns nothing if it was already paid. The caller checks that all
  // pictures are painted.
  std::optional<PlayerRewards> ClaimRewardPic(int activityId);
  void SetHaveShowMainWindow(int activityId);

  // Returns the player's progress towards "click paint" in this picture, a power-up with which any touch
  // paints an area, whatever colour is selected. Null if the picture doesn't belong to the running event.
  std::shared_ptr<ClickPaintRecord> GetClickPaintRecord(const std::string& picName);

  void TotalCheck();
  // adds or updates events from the server's answer
  void AddInfos(const FinishLoadFlipCardRequestArgs& args);
  // gives developers write access to the running event
  FlipCardActivityData* EditRunningActivity() { return m_runningActivityData.get(); }

private:
  std::shared_ptr<FlipCardActivityData> Find(int activityId) const;
  void WriteSaveData();
  bool DoPatch(int oldVersion, int newVersion) override;

  void LoadAssets();
  void CheckRefreshTask();
  void CountPicture(FlipCardActivityData& activity);
  static void KeepTurned(const FlipCardActivityData& activity);
  void ChangeToken(FlipCardActivityData& activity, int delta);
  // Returns an event that has ended before the player collected its prize. Null if there is none.
  ActivityPtr FindLatePrize() const;
  BaseWindow* GiveLatePrize();  // pays the prize of FindLatePrize() and shows it

  void OnDataInitFinish();
  void OnFinishAllPaint();
  void OnGalleryShown(bool isShown);
  void CheckAll();
  void RefreshEntrances();

  FlipCardActivitySaveData m_saveData;
  std::shared_ptr<FlipCardActivityData> m_runningActivityData;
  DailyQuestion m_question;
  bool m_isLoading = false;  // whether the asset package is being loaded
  bool m_assetExist = false;
};

}  // namespace vessa
