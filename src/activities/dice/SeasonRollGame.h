#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "activities/common/ActivityMemoryData.h"
#include "activities/common/TokenTask.h"
#include "activities/dice/SeasonRollRecords.h"
#include "data/HeldProps.h"

namespace vessa {

// Result of one throw. Everything in it is already saved, and the rewards are paid.
struct SeasonRollLotteryData {
  struct Payment {
    int cell = 0;
    AddPropInfo prop;
    int newCount = 0;  // how many props of this type the player has after the payment
    // keeps the reward off the counters on the screen until its animation was shown
    std::shared_ptr<HeldProps> held;
  };
  int lastCell = 0;
  int count = 0;                  // number shown by the die; the snail walks this many cells
  std::vector<Payment> payments;  // rewards in the order in which the snail reaches their cells
};

// Dice game of the garden: each throw moves the player along a ring of cells with rewards. He gets the reward
// of the cell where he stops, and of each start cell that he passes.
class SeasonRollActivityMemoryData : public ActivityOf<SeasonRollSaveData> {
public:
  static constexpr int mostCells = 32, faces = 5;

  const std::vector<SeasonRollItemConfig>& GetRollItemConfigs() const { return m_config.itemConfigs; }
  int GetCell() const;  // index of the cell on which the player stands
  // Throws the die. Returns nothing if the player has no dice.
  std::optional<SeasonRollLotteryData> DoLottery();

  bool HasNewTasks() const { return HasStarted() && save.rollTaskInfo.redTip; }
  void GotPropViewShown();  // Removes the badge for new daily tasks, after the player has seen them.
  std::vector<TokenTask> GetTokenTasks();

  bool ReadSettings(const std::string& json) override;
  bool MergeGameConfig(const std::string& table) override;
  void OnRecordRead() override;
  int GetPrewarmHours() const override { return m_config.preWarm_hour; }
  int GetBadge() const override;
  void OnEntranceClicked(bool started) override;
  void OnPictureFinished() override;
  void OnEnterTomorrow() override;

private:
  int FindCell(const std::string& id) const;  // index of the cell, or -1
  int DrawSteps(int from) const;
  // On a new day, resets the daily counts and returns true.
  bool BeginDay();
  // Adds "tokens" dice for a finished task and counts the task in "dayCount". Returns false if the task was
  // already done "most" times today.
  bool TryToFinishTask_SeasonRoll(int& dayCount, int most, int tokens);

  SeasonRollJsonConfig_Server m_config;
  SeasonRollTaskConfig m_tasks;
  std::string m_noMoreTip = "Please come back tomorrow";
};

}  // namespace vessa
