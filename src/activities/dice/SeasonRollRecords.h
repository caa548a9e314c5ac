#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/Props.h"

namespace vessa {

enum class SeasonRollItemType : std::int32_t { normal, special, start };

// As the server counts them.
enum class SeasonRollRewardType : std::int32_t { Hint = 1, VideoToken, Bucket, NPK };

struct SeasonRollRewardConfig {
  SeasonRollRewardType type{};
  int count = 0;

  std::optional<AddPropInfo> GetProp() const;  // nothing that can be given: none
};
REFLECT(SeasonRollRewardConfig, type, count)

struct SeasonRollRewards {
  SeasonRollRewardConfig normal;
};
REFLECT(SeasonRollRewards, normal)

// A cell of the ring. The more it weighs, the more often the token stops there.
struct SeasonRollItemConfig {
  std::string id;
  SeasonRollItemType type{};
  int weight = 0;
  SeasonRollRewards rewards;
};
REFLECT(SeasonRollItemConfig, id, type, weight, rewards)

struct SpecialRoundConfig {
  int mix = 0;  // the lower bound
  int max = 0;  // is never reached
  int target = 0;
};
REFLECT(SpecialRoundConfig, mix, max, target)

// The server's settings.
struct SeasonRollJsonConfig_Server {
  int preWarm_hour = 0;
  std::vector<SeasonRollItemConfig> itemConfigs;  // in the order of the walk
  std::vector<SpecialRoundConfig> specialRoundConfigs;
};
REFLECT(SeasonRollJsonConfig_Server, preWarm_hour, itemConfigs, specialRoundConfigs)

// What pictures and videos bring each day.
struct SeasonRollTaskConfig {
  int token_pic = 0, token_watchAd = 0;
  int dayMaxCount_pic = 0, dayMaxCount_watchAd = 0;
};
REFLECT(SeasonRollTaskConfig, token_pic, token_watchAd, dayMaxCount_pic, dayMaxCount_watchAd)

enum class SeasonRollOtherConfigKey : std::int32_t { clickGetProp_noCount_tip };

struct SeasonRollOtherConfig {
  SeasonRollOtherConfigKey key{};
  std::string value;
};
REFLECT(SeasonRollOtherConfig, key, value)

// tables/SeasonRollActivityConfigData
struct SeasonRollActivityConfigData {
  SeasonRollTaskConfig rollTaskConfig;
  std::vector<SeasonRollOtherConfig> rollOtherConfig;
};
REFLECT(SeasonRollActivityConfigData, rollTaskConfig, rollOtherConfig)

// After more than "count" throws, and until the token has stopped on "target" special cells, it stops on each
// that it can reach.
struct SpecialRoundInfo {
  int count = 0;
  int target = 0;
};
REFLECT(SpecialRoundInfo, count, target)

struct SeasonRollDiceInfo {
  std::string id;  // the cell of the token; empty: it has never stood on one
  int diceCount = 0;
  int specialCount = 0;
  int startCount = 0;  // how often start cells were passed or reached
};
REFLECT(SeasonRollDiceInfo, id, diceCount, specialCount, startCount)

struct SeasonRollTaskInfo {
  std::int64_t dayTick = 0;  // when the day's counts began
  int picDayCount = 0;
  int watchAdDayCount = 0;
  bool redTip = false;  // a new day, and its tasks were not yet looked at
};
REFLECT(SeasonRollTaskInfo, dayTick, picDayCount, watchAdDayCount, redTip)

struct SeasonRollSaveData {
  int activity_id = 0;
  int token = 0;
  bool showGuide = false;  // was followed: a die was thrown
  SeasonRollDiceInfo rollDiceInfo;
  SeasonRollTaskInfo rollTaskInfo;
  std::vector<SpecialRoundInfo> specialRoundInfos;

  void Reset(int id) { *this = {.activity_id = id, .token = 1}; }
  bool IsAheadOf(const SeasonRollSaveData& other) const;
  void FixData();  // what no game has written

  void InitSpecialRoundInfos(const std::vector<SpecialRoundConfig>& configs);
  bool CanSpecialRoundConfig() const;  // such a round is due
};
REFLECT(SeasonRollSaveData, activity_id, token, showGuide, rollDiceInfo, rollTaskInfo, specialRoundInfos)

}  // namespace vessa
