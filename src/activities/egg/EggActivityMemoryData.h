#pragma once

#include <any>
#include <optional>

#include "activities/common/ActivityMemoryData.h"
#include "activities/common/TokenTask.h"
#include "activities/egg/EggRecords.h"
#include "engine/base/Routine.h"
#include "framework/GameEvents.h"

namespace vessa {

enum class EggTaskType : std::int32_t { UseProp, WatchAd, finishPic };
enum class EggDataChangeReason : std::int32_t {
  DataReset,
  TaskChange,
  SubmitToken,
  GlobalTokenChange,
  RewardGot
};
// Eggs are earned by painting, hints, buckets and videos, and handed in for the world and oneself.
class EggActivityMemoryData : public ActivityOf<EggSaveData> {
public:
  EggActivityMemoryData();

  const std::vector<EggGlobalLevelConfig>& GetGlobalLevels() const { return m_config.eggGlobalLevelConfigs; }
  const std::vector<EggUserLevelConfig>& GetUserLevels() const { return m_config.eggUserLevelConfigs; }
  bool IsGot(const EggGlobalLevelConfig& level) const;
  bool IsGot(const EggUserLevelConfig& level) const;

  bool TryToSubmitToken();        // false: there is none
  void SetTokenCount(int count);  // for developers
  // After the animation that led there. They never sink, and never overtake the true totals.
  void SyncCurrentShowToken(int global, int user);
  // The present of a level, already the player's. Nothing: it isn't reached, or was fetched before.
  std::optional<PlayerRewards> TayToGatherGlobalReward(const std::string& id);
  std::optional<PlayerRewards> TayToGatherUserReward(const std::string& id);
  // Asks the server for the world's total, if the last news are ten minutes old.
  void CheckToRequestCurrentToken();
  std::vector<TokenTask> GetTokenTasks();

  bool ReadSettings(const std::string& json) override;
  bool MergeGameConfig(const std::string& table) override;
  void OnRecordRead() override;
  std::vector<std::string> GetRewardPictures() const override;
  int GetBadge() const override;
  void OnEntranceClicked(bool started) override;
  void OnPictureFinished() override { FinishTask(EggTaskType::finishPic); }
  void OnPropUsed() override { FinishTask(EggTaskType::UseProp); }
  void OnEnterTomorrow() override;

private:
  bool FinishTask(EggTaskType type);
  int GetCoolDown() const;  // seconds until the next video
  void Report(int count);
  void OnReceiveGlobalEggToken(int count);
  void OnSwitchChanged(const ActivityEventArgs::Data_CommonActivitySwitchChanged_& change);
  void StoreAndTell(EggDataChangeReason reason, std::function<void()> onWritten = {});
  template <class Level>
  std::optional<PlayerRewards> Gather(const Level* level, bool isFinished, std::vector<EggLevelInfo>& infos);

  std::vector<EggGlobalLevelConfig> m_serverLevels;
  EggActivityConfigData m_config;
  Routine m_question;
};

}  // namespace vessa
