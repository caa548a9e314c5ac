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
// Egg event: the player earns eggs by painting, using hints and buckets, and watching videos, then submits
// them. Submitted eggs count for his own levels and for the levels that all players reach together.
class EggActivityMemoryData : public ActivityOf<EggSaveData> {
public:
  EggActivityMemoryData();

  const std::vector<EggGlobalLevelConfig>& GetGlobalLevels() const { return m_config.eggGlobalLevelConfigs; }
  const std::vector<EggUserLevelConfig>& GetUserLevels() const { return m_config.eggUserLevelConfigs; }
  bool IsGot(const EggGlobalLevelConfig& level) const;
  bool IsGot(const EggUserLevelConfig& level) const;

  bool TryToSubmitToken();        // submits all eggs of the player; returns false if he has none
  void SetTokenCount(int count);  // sets the number of eggs; for developers
  // Saves the totals that the player has seen on the screen. They never decrease and never exceed the true
  // totals.
  void SyncCurrentShowToken(int global, int user);
  // The functions TayToGather... pay the reward of a level and return it. They return nothing if the level
  // isn't reached or its reward was already taken.
  std::optional<PlayerRewards> TayToGatherGlobalReward(const std::string& id);
  std::optional<PlayerRewards> TayToGatherUserReward(const std::string& id);
  // Requests the total of all players from the server while the event is open, unless a request is already
  // running or the total has grown within the last ten minutes.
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
  int GetCoolDown() const;  // seconds until the next video can be watched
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
