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

// Where one die has led. All of it is stored, and the player's already.
struct SeasonRollLotteryData {
  struct Payment {
    int cell = 0;
    AddPropInfo prop;
    int newCount = 0;                 // what the player has of it then
    std::shared_ptr<HeldProps> held;  // until it was shown
  };
  int lastCell = 0;
  int count = 0;                  // what the die shows: so far goes the token
  std::vector<Payment> payments;  // in the order of the walk
};

// A die leads a token round a ring of presents. It gets what lies where it stops, and what lies on start
// cells that it passes.
class SeasonRollActivityMemoryData : public ActivityOf<SeasonRollSaveData> {
public:
  static constexpr int mostCells = 32, faces = 5;

  const std::vector<SeasonRollItemConfig>& GetRollItemConfigs() const { return m_config.itemConfigs; }
  int GetCell() const;  // of the token
  // Nothing: there is no die.
  std::optional<SeasonRollLotteryData> DoLottery();

  bool HasNewTasks() const { return HasStarted() && save.rollTaskInfo.redTip; }
  void GotPropViewShown();  // the player has looked at them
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
  int FindCell(const std::string& id) const;  // -1: there is none
  int DrawSteps(int from) const;
  bool BeginDay();
  // False: that was enough for today.
  bool TryToFinishTask_SeasonRoll(int& dayCount, int most, int tokens);

  SeasonRollJsonConfig_Server m_config;
  SeasonRollTaskConfig m_tasks;
  std::string m_noMoreTip = "Please come back tomorrow";
};

}  // namespace vessa
