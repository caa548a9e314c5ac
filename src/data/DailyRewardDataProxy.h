#pragma once

#include <optional>

#include "data/DailyReward.h"
#include "data/DataProxy.h"

namespace vessa {

struct DataInitFinishArgs;
struct EnterTomorrowArgs;
struct FinishAllPaintArgs;
struct MyPictureSyncFinishArgs;
struct PaintInitFinishArgs;
struct RefreshNetGlobalConfigArgs;
struct UpdateNetTimeArgs;

// Knows whether today's picture is painted, and whether its reward was paid. Stored is only the day of the
// last reward.
class DailyRewardDataProxy : public VitalDataProxy {
public:
  DailyRewardDataProxy() : VitalDataProxy("DailyRewardDataProxy") {}
  static DailyRewardDataProxy* Get()
  {
    return DataSets<LocalData>::Get<DailyRewardDataProxy>(LocalData::DailyReward);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  const DailyPicRewardStatusData* GetCurrentRewardStatusData() const
  {
    return m_rewardStatusData ? &*m_rewardStatusData : nullptr;
  }
  const DailyRewardOverDayData* GetDailyRewardOverDayData() const
  {
    return m_overDayData ? &*m_overDayData : nullptr;
  }
  AddPropInfo GetDailyRewardPropInfo() const { return m_rewardPropsData; }
  bool GatherDailyPicReward();
  bool GatherDailyPicRewardWithPaintOverDay();

private:
  void CreateRewardStatusData();
  bool CheckToUpdateRewardStatusData();
  void KeepForDayAfter();
  void ResetAndUpdateData();
  void ParseConfgToRewardPropData();
  void GatherReward(DateTime time);
  bool IsPictureOfDay(const std::string& picName) const;

  void OnDataInitFinish(const DataInitFinishArgs& args);
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs& args);
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnEnterTomorrow(const EnterTomorrowArgs&) { ResetAndUpdateData(); }
  void OnUpdateNetTime(const UpdateNetTimeArgs&) { ResetAndUpdateData(); }
  void OnMyPictureSyncFinish(const MyPictureSyncFinishArgs& args);

  DateTime m_lastRewardTime;  // the day of the last one that was paid
  std::optional<DailyPicRewardStatusData> m_rewardStatusData;
  std::optional<DailyRewardOverDayData> m_overDayData;
  AddPropInfo m_rewardPropsData{PropType::VideoToken, 1};
};

}  // namespace vessa
