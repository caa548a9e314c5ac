#pragma once

#include <optional>

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "framework/events/Painting.h"
#include "rewards/signin/SignRounds.h"

namespace vessa {

struct EnterTomorrowArgs;
struct FinishAllPaintArgs;
struct RefreshNetGlobalConfigArgs;
struct UpdateNetTimeArgs;
struct UseBucketArgs;

struct ValentineSignDayInfo {
  int day = 0;  // from 1
  bool isGetReward = false;
  SignDayRewardData rewardData;  // what it has given
};
REFLECT(ValentineSignDayInfo, day, isGetReward, rewardData)

// Fills up, gives its reward and begins anew.
struct ValentineTaskInfo {
  int gotCount = 0;
  int current = 0;
  int target = 3;

  bool IsComplete() const { return target >= 1 && current >= target; }
};
REFLECT(ValentineTaskInfo, gotCount, current, target)

struct ValentineSignSaveData : BaseSaveData {
  bool isGetFinalReward = false;
  std::vector<ValentineSignDayInfo> signDaysInfos;
  ValentineTaskInfo useBucketTask;
  ValentineTaskInfo finishPicTask;
  bool isValid = false;  // as long as the week lasts
};
REFLECT_FROM(ValentineSignSaveData, BaseSaveData, isGetFinalReward, signDaysInfos, useBucketTask,
             finishPicTask, isValid)

// Valentine's week: a reward for each day, also for a missed one that is bought back; two tasks that come
// again and again; and a last reward for fourteen of all these.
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
  static int GetTodayDayId();  // 1 on the first day; below it before
  const ValentineTaskInfo& GetTask(RewardItemType type) const
  {
    return type == RewardItemType::pic ? m_data.finishPicTask : m_data.useBucketTask;
  }
  int GetProgress() const;  // towards the last reward
  bool HasWork() const;     // something can be taken without paying

  // Days count for "sign" alone.
  State GetState(RewardItemType type, int dayId = 0) const;
  // What it would give now, or has given.
  SignDayRewardData GetRewardInfo(RewardItemType type, int dayId = 0) const;
  // False: it can't be taken, or has been.
  std::optional<PlayerRewards> GatherReward(RewardItemType type, int dayId = 0);

private:
  PlayerRewards GetReward(RewardItemType type, int dayId) const;  // that can still be taken
  void CheckDataVaild();
  void AskForPictures() const;
  void Count(ValentineTaskInfo& task);
  bool MarkTaken(RewardItemType type, int dayId, const SignDayRewardData& reward);
  void OnUpdateNetTime(const UpdateNetTimeArgs&) { CheckDataVaild(); }
  void OnEnterTomorrow(const EnterTomorrowArgs&);
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { AskForPictures(); }
  void OnFinishAllPaint(const FinishAllPaintArgs&) { Count(m_data.finishPicTask); }
  void OnUseBucket(const UseBucketArgs&) { Count(m_data.useBucketTask); }

  SignRoundConfig m_rewards;  // the days, then the others
  ValentineSignSaveData m_data;
};

}  // namespace vessa
