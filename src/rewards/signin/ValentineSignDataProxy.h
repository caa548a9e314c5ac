#pragma once

#include <optional>

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "rewards/signin/SignRounds.h"

namespace vessa {

// One day of the Valentine event.
struct ValentineSignDayInfo {
  int day = 0;  // number of the day, starting with 1
  bool isGetReward = false;
  SignDayRewardData rewardData;  // reward that the player got for this day; only set if isGetReward is true
};
REFLECT(ValentineSignDayInfo, day, isGetReward, rewardData)

// A repeating task: after "target" actions its reward can be taken. Further actions don't count until the
// player has taken it; then the task starts again.
struct ValentineTaskInfo {
  int gotCount = 0;
  int current = 0;
  int target = 3;

  bool IsComplete() const { return target >= 1 && current >= target; }
};
REFLECT(ValentineTaskInfo, gotCount, current, target)

// The days and tasks of the Valentine event, as they are saved.
struct ValentineSignSaveData : BaseSaveData {
  bool isGetFinalReward = false;
  std::vector<ValentineSignDayInfo> signDaysInfos;
  ValentineTaskInfo useBucketTask;
  ValentineTaskInfo finishPicTask;
  bool isValid = false;  // whether the event was running at the last check with the server's time
};
REFLECT_FROM(ValentineSignSaveData, BaseSaveData, isGetFinalReward, signDaysInfos, useBucketTask,
             finishPicTask, isValid)

// The Valentine event, which lasts one week and comes each year. There is a reward for each day; missed days
// can be bought back. Two repeating tasks earn more rewards. After 14 rewards the player gets a final one.
class ValentineSignDataProxy : public VitalDataProxy {
public:
  enum class RewardItemType : std::int32_t { sign, pic, bucket, finalreward };
  enum class State : std::int32_t { CanNotGet, CanGet, Complete, NeedResign };

  static constexpr int configDays = 7;
  static constexpr int finalRewardTaskCount = 14;

  ValentineSignDataProxy() : VitalDataProxy("ValentineSignDataProxy") {}
  static ValentineSignDataProxy* Get()
  {
    return DataSets<LocalData>::Get<ValentineSignDataProxy>(LocalData::ValentineSign);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  bool DataIsValid() const { return m_data.isValid; }
  static DateTime GetEnd();
  static int GetTodayDayId();  // day of the event: 1 on the first day, 0 or less before
  const ValentineTaskInfo& GetTask(RewardItemType type) const
  {
    return type == RewardItemType::pic ? m_data.finishPicTask : m_data.useBucketTask;
  }
  // Returns the number of rewards taken so far, at most the 14 that the final reward requires.
  int GetProgress() const;
  bool HasWork() const;  // whether a reward can be taken without paying

  // dayId is only used for the type "sign".
  State GetState(RewardItemType type, int dayId = 0) const;
  // For a day whose reward was paid, returns that reward. Otherwise returns what the player would get now.
  SignDayRewardData GetRewardInfo(RewardItemType type, int dayId = 0) const;
  // Pays the reward. Returns nothing if it can't be taken.
  std::optional<PlayerRewards> GatherReward(RewardItemType type, int dayId = 0);

private:
  PlayerRewards GetReward(RewardItemType type, int dayId) const;  // reward that the player would get now
  void ReadYear();
  void CheckDataVaild();
  void AskForPictures();
  void Count(ValentineTaskInfo& task);
  bool MarkTaken(RewardItemType type, int dayId, const SignDayRewardData& reward);
  void OnEnterTomorrow();
  void OnFinishAllPaint() { Count(m_data.finishPicTask); }
  void OnUseBucket() { Count(m_data.useBucketTask); }

  SignRoundConfig m_rewards;  // rewards of the seven days, then of the two tasks, and the final reward
  ValentineSignSaveData m_data;
  int m_year = 0;  // year whose days and tasks are in m_data
};

}  // namespace vessa
