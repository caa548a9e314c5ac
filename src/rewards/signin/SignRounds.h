#pragma once

#include <optional>
#include <string>
#include <vector>

#include "rewards/signin/SignDayRewardData.h"

namespace vessa {

namespace GameConfig {
struct SignConfigTempData;
}

// One day of a check-in round, with its reward.
struct SignDayConfig {
  std::string id;
  int dayOrder = 0;  // number of the day in its round, starting with 1
  AddPropInfo propReward;
  // pictures given instead of the props, as long as the player doesn't have all of them
  std::vector<std::string> picListReward;
};
REFLECT(SignDayConfig, id, dayOrder, propReward, picListReward)

// Marks the rewards of the Valentine event, which are in the same table as the rounds.
constexpr int valentineRoundType = 0;

// One round of the daily check-in: its days and their rewards.
struct SignRoundConfig {
  int roundType = 0;  // type of the round; 1: normal, above 1: a special round, which is used only once
  int roundOrder = 0;
  std::vector<SignDayConfig> dayConfigs;

  std::string GetRoundId() const { return std::to_string(roundType) + "_" + std::to_string(roundOrder); }
  const SignDayConfig* GetSignDayConfig(int dayOrder) const;  // returns null if the round has no such day
  bool operator==(const SignRoundConfig&) const = default;
};
REFLECT(SignRoundConfig, roundType, roundOrder, dayConfigs)

// A signed day of a check-in round: the player has already got its reward.
struct SignDayRecord {
  std::string id;
  int dayOrder = 0;
  SignDayRewardData rewardData;  // reward that was paid for the day
};
REFLECT(SignDayRecord, id, dayOrder, rewardData)

// The player's current round. It keeps a copy of the configured rewards, so that an update of the game
// doesn't change them during the round.
struct RoundData {
  SignRoundConfig roundConfig;
  std::vector<SignDayRecord> dayRecords;
  // number of the day for which the player can check in today or has done so; 0: not known yet
  int todaySignDayOrder = 0;

  const SignDayRecord* GetSignDayRecord(int dayOrder) const;  // null if the day's reward wasn't paid yet
  bool DayIsSigned(int dayOrder) const { return GetSignDayRecord(dayOrder) != nullptr; }
  // first day whose reward wasn't paid yet; null if the round is completed
  const SignDayConfig* FindNextDay() const;
};
REFLECT(RoundData, roundConfig, dayRecords, todaySignDayOrder)

// Converts the rows of the config table. All rows of a round must be next to each other.
std::vector<SignRoundConfig> ReadSignRounds(const std::vector<GameConfig::SignConfigTempData>& rows);
// Returns the next round. Special rounds that weren't used yet come first, those with the highest type and
// order before the others. Normal rounds follow in ascending order, and the last one repeats. Null if no
// round is left.
const SignRoundConfig* ChooseNextRound(const std::vector<SignRoundConfig>& rounds, int lastNormalOrder,
                                       const std::vector<std::string>& usedSpecialIds);

}  // namespace vessa
