#pragma once

#include <optional>
#include <vector>

#include "data/DailyReward.h"
#include "data/DataProxy.h"

namespace vessa {

struct FinishAllPaintArgs;
struct PaintInitFinishArgs;

// Keeps the status of the daily reward: whether the picture of the day is painted, and whether the reward was
// received. Stores the day of the last reward that was received, and the rewards that are waiting.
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
  const DailyRewardOverDayData* GetDailyRewardOverDayData() const;
  AddPropInfo GetDailyRewardPropInfo() const { return m_rewardPropsData; }
  bool GatherDailyPicReward();
  bool GatherDailyPicRewardWithPaintOverDay();

private:
  void CreateRewardStatusData();
  bool CheckToUpdateRewardStatusData();
  void Earn(const std::string& picName, DateTime time);
  void RemoveWaiting(DateTime day);
  void ResetAndUpdateData();
  void ParseConfgToRewardPropData();
  void GatherReward(DateTime time);
  bool IsPictureOfDay(const std::string& picName) const;

  void OnDataInitFinish();
  void OnRefreshNetGlobalConfig();
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnMyPictureSyncFinish();

  DateTime m_lastRewardTime;  // day of the last reward that was received
  std::optional<DailyPicRewardStatusData> m_rewardStatusData;
  std::optional<DailyRewardOverDayData> m_overDayData;  // picture of the day that is being painted
  // Rewards that were earned but not received yet, including today's. Each finish screen gives one of an
  // earlier day, whatever was painted.
  std::vector<DailyRewardOverDayData> m_waiting;
  AddPropInfo m_rewardPropsData{PropType::VideoToken, 1};
};

}  // namespace vessa
