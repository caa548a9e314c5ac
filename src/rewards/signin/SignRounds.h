#pragma once

#include <optional>
#include <string>
#include <vector>

#include "rewards/signin/SignDayRewardData.h"

namespace vessa {

namespace GameConfig {
struct SignConfigTempData;
}

struct SignDayConfig {
  std::string id;
  int dayOrder = 0;  // from 1
  AddPropInfo propReward;
  std::vector<std::string> picListReward;  // instead of the props
};
REFLECT(SignDayConfig, id, dayOrder, propReward, picListReward)

// Not a round: Valentine's week, which takes its rewards from the same table.
constexpr int valentineRoundType = 0;

// The days of one round of the check-in, and what they give.
struct SignRoundConfig {
  int roundType = 0;  // 1: a normal one; above: special ones, which come once
  int roundOrder = 0;
  std::vector<SignDayConfig> dayConfigs;

  std::string GetRoundId() const { return std::to_string(roundType) + "_" + std::to_string(roundOrder); }
  const SignDayConfig* GetSignDayConfig(int dayOrder) const;  // null: there is no such day
  bool operator==(const SignRoundConfig&) const = default;
};
REFLECT(SignRoundConfig, roundType, roundOrder, dayConfigs)

struct SignDayRecord {
  std::string id;
  int dayOrder = 0;
  SignDayRewardData rewardData;  // what it has given
};
REFLECT(SignDayRecord, id, dayOrder, rewardData)

// The player's present round. It keeps the rewards with which it began, whatever a later version ships.
struct RoundData {
  SignRoundConfig roundConfig;
  std::vector<SignDayRecord> dayRecords;
  int todaySignDayOrder = 0;  // the day that today signs or has signed; 0: not known yet

  const SignDayRecord* GetSignDayRecord(int dayOrder) const;  // null: it isn't signed
  bool DayIsSigned(int dayOrder) const { return GetSignDayRecord(dayOrder) != nullptr; }
  const SignDayConfig* FindNextDay() const;  // the first that isn't signed; null: the round is over
};
REFLECT(RoundData, roundConfig, dayRecords, todaySignDayOrder)

// Rows of one round stand together.
std::vector<SignRoundConfig> ReadSignRounds(const std::vector<GameConfig::SignConfigTempData>& rows);
// Special rounds come first, once each, the highest type and order before the others. Then the normal ones in
// their order; the last of them for ever. Null: there is none.
const SignRoundConfig* ChooseNextRound(const std::vector<SignRoundConfig>& rounds, int lastNormalOrder,
                                       const std::vector<std::string>& usedSpecialIds);

}  // namespace vessa
