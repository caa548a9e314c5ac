#pragma once

#include <any>
#include <memory>
#include <string>
#include <vector>

#include "activities/common/ActivityKinds.h"
#include "activities/common/ActivityNetConfig.h"
#include "data/DataProxy.h"
#include "framework/GameEvents.h"
#include "net/DailyQuestion.h"

namespace vessa {

struct PaintHintArgs;

// Opens and closes the timed events and saves the player's progress in them. The save file is one JSON object
// with one member for each kind of event. Members of unknown kinds are kept unchanged.
class CommonActivityDataProxy : public VitalDataProxy {
public:
  CommonActivityDataProxy() : VitalDataProxy("CommonActivityDataProxy") {}
  static CommonActivityDataProxy* Get();  // null until the data set has been created

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // For developers: adds an event to the server's list until the program ends. Does nothing if an event of
  // this type is open.
  void AddConfig(const ActivityNetConfig& config);

  // Returns the event even if it is closed. Null until the server's list has contained an event of this type.
  ActivityMemoryData* FindData(CommonActivityType type);
  void Store(const ActivityMemoryData& data, std::function<void()> onWritten);
  void Upload();  // uploads the records if any were stored since the last upload

  // Merges the records of another device: each one with more progress replaces the local one. Records of a
  // later event are kept aside until the server announces that event on this device.
  void MergeData(const JsonValue& stored);
  const JsonValue& GetSaveData() const { return m_saveData; }

private:
  // State of an event when its listeners were last notified.
  struct State {
    bool isOpen = false;
    bool hasStarted = false;
    int badge = 0;

    bool operator==(const State&) const = default;
  };
  // An event in the server's list, with its state in the game.
  struct Activity {
    ActivityNetConfig config;
    std::unique_ptr<ActivityMemoryData> data;
    State told;
    bool isStarting = false;
    bool hasPackage = false;  // true while the asset package is loaded or being loaded
    double nextStart = 0;     // Clock::RealTime() of the next attempt to open the event, after a failed one
  };

  void RequestConfigs(std::function<void(NetLoadResponseType result)> onAnswer);
  // returns null until the server's list has contained an event of this type
  Activity* FindActivity(CommonActivityType type);
  void FollowServer(const ActivityKind& kind);
  // sets the record of this event as the current one and keeps other events' records aside
  void SortRecords(const ActivityKind& kind, int activityId);
  bool AddActivity(const ActivityKind& kind, const ActivityNetConfig& config);

  void TotalCheck();
  void Check(Activity& activity);
  void Start(Activity& activity);
  void OnStarted(CommonActivityType type, bool success);
  void GiveBackPackage(Activity& activity);
  void TellChanges();
  void WriteSaveData(std::function<void()> onWritten = {});

  template <class... Args>
  void ForOpen(void (ActivityMemoryData::*hook)(Args...), Args... args);
  void OnTime() { TotalCheck(); }
  void OnSecond();
  void OnEnterTomorrow();
  void OnFinishAllPaint();
  void OnPaintHint(const PaintHintArgs& args);
  void OnUseBucket();
  void OnOpenMainWindow(const GameEventArgs::CommonActivity_CheckToOpenMainWindow_& request);

  JsonValue m_saveData;
  bool m_needsUpload = false;
  DailyQuestion m_question;
  std::vector<ActivityNetConfig> m_addedConfigs;  // events that a developer has added
  std::vector<ActivityNetConfig> m_configs;       // m_addedConfigs and the server's last list
  std::vector<Activity> m_activities;  // last known event of each type, also if it is closed; sorted by type
  // events that were replaced by newer ones; kept because windows may still refer to them
  std::vector<std::unique_ptr<ActivityMemoryData>> m_past;
};

}  // namespace vessa
