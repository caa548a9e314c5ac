#pragma once

#include <any>
#include <memory>
#include <string>
#include <vector>

#include "activities/common/ActivityKinds.h"
#include "activities/common/ActivityNetConfig.h"
#include "data/DataProxy.h"
#include "framework/GameEvents.h"
#include "framework/events/Painting.h"
#include "net/DailyQuestion.h"

namespace vessa {

struct PaintHintArgs;
struct UseBucketArgs;

// Opens and closes the timed activities, and keeps what the player has done in them: one JSON object in which
// each kind has a member of its own. Members that no kind knows stay as they are.
class CommonActivityDataProxy : public VitalDataProxy {
public:
  CommonActivityDataProxy() : VitalDataProxy("CommonActivityDataProxy") {}
  static CommonActivityDataProxy* Get();  // null before its data set was made

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // For developers: as if the server named it, in all its answers of this run. One that is open stays.
  void AddConfig(const ActivityNetConfig& config);

  ActivityMemoryData* FindData(CommonActivityType type);  // open or not; null: the server names none
  void Store(const ActivityMemoryData& data, std::function<void()> onWritten);
  void Upload();  // what was stored since the last time

  // Takes over from another device the records that are further. Those of later activities wait until the
  // server names these here, too.
  void MergeData(const JsonValue& stored);
  const JsonValue& GetSaveData() const { return m_saveData; }

private:
  // What everybody has heard of an activity.
  struct State {
    bool isOpen = false;
    bool hasStarted = false;
    int badge = 0;

    bool operator==(const State&) const = default;
  };
  struct Activity {
    ActivityNetConfig config;
    std::unique_ptr<ActivityMemoryData> data;
    State told;
    bool isStarting = false;
    bool hasPackage = false;  // or it is on its way
    double nextStart = 0;     // in real time, after one that has failed
  };

  void RequestConfigs(std::function<void(NetLoadResponseType result)> onAnswer);
  Activity* FindActivity(CommonActivityType type);  // null: the server has named none
  void FollowServer(const ActivityKind& kind);
  void SortRecords(const ActivityKind& kind, int activityId);  // those of others wait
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
  void OnFinishAllPaint(const GameEventArgs::Paint_FinishAllPaint&);
  void OnPaintHint(const PaintHintArgs& args);
  void OnUseBucket(const UseBucketArgs& args);
  void OnOpenMainWindow(const GameEventArgs::CommonActivity_CheckToOpenMainWindow_& request);

  JsonValue m_saveData;
  bool m_needsUpload = false;
  DailyQuestion m_question;
  std::vector<ActivityNetConfig> m_addedConfigs;            // by developers
  std::vector<ActivityNetConfig> m_configs;                 // these, and the server's last answer
  std::vector<Activity> m_activities;                       // one of each kind, in their order
  std::vector<std::unique_ptr<ActivityMemoryData>> m_past;  // windows may still know them
};

}  // namespace vessa
