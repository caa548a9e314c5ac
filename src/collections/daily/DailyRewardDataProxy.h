#pragma once

#include <optional>
#include <vector>

#include "data/DailyReward.h"
#include "data/DataProxy.h"

namespace vessa {

struct FinishAllPaintArgs;
struct PaintInitFinishArgs;

// Keeps the status of the daily reward: whether the picture of the day is painted, and whether the reward was
// received. Only the day of the last reward is stored.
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
    return !m_earnedBefore.empty() ? &m_earnedBefore.front() : m_overDayData ? &*m_overDayData : nullptr;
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

  void OnDataInitFinish();
  void OnRefreshNetGlobalConfig();
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnMyPictureSyncFinish();

  DateTime m_lastRewardTime;  // day of the last reward that was received
  std::optional<DailyPicRewardStatusData> m_rewardStatusData;
  std::optional<DailyRewardOverDayData> m_overDayData;  // picture of the day that is being painted
  // Rewards of earlier days that wait. Each finish screen gives one, whatever was painted.
  std::vector<DailyRewardOverDayData> m_earnedBefore;
  AddPropInfo m_rewardPropsData{PropType::VideoToken, 1};
};

}  // namespace vessa
