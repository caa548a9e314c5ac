#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/Props.h"

namespace vessa {

enum class SeasonRollItemType : std::int32_t { normal, special, start };

// The values are those in the server's settings.
enum class SeasonRollRewardType : std::int32_t { Hint = 1, VideoToken, Bucket, NPK };

// A kind of reward and its amount, as in the server's settings.
struct SeasonRollRewardConfig {
  SeasonRollRewardType type{};
  int count = 0;

  std::optional<AddPropInfo> GetProp() const;  // nothing if the type is unknown or the count is below 1
};
REFLECT(SeasonRollRewardConfig, type, count)

// The reward of a cell, which the server's settings contain under "normal".
struct SeasonRollRewards {
  SeasonRollRewardConfig normal;
};
REFLECT(SeasonRollRewards, normal)

// A cell of the ring. A higher weight makes it more likely that the player stops there.
struct SeasonRollItemConfig {
  std::string id;
  SeasonRollItemType type{};
  int weight = 0;
  SeasonRollRewards rewards;
};
REFLECT(SeasonRollItemConfig, id, type, weight, rewards)

// Settings from which a SpecialRoundInfo is created.
struct SpecialRoundConfig {
  int mix = 0;  // lower bound of the random number for SpecialRoundInfo::count, inclusive
  int max = 0;  // upper bound of the random number for SpecialRoundInfo::count, exclusive
  int target = 0;
};
REFLECT(SpecialRoundConfig, mix, max, target)

// Settings of the dice game from the server.
struct SeasonRollJsonConfig_Server {
  int preWarm_hour = 0;
  std::vector<SeasonRollItemConfig> itemConfigs;  // cells in the order in which the player reaches them
  std::vector<SpecialRoundConfig> specialRoundConfigs;
};
REFLECT(SeasonRollJsonConfig_Server, preWarm_hour, itemConfigs, specialRoundConfigs)

// How many dice a finished picture and a video earn, and how often each of them counts on one day.
struct SeasonRollTaskConfig {
  int token_pic = 0, token_watchAd = 0;
  int dayMaxCount_pic = 0, dayMaxCount_watchAd = 0;
};
REFLECT(SeasonRollTaskConfig, token_pic, token_watchAd, dayMaxCount_pic, dayMaxCount_watchAd)

enum class SeasonRollOtherConfigKey : std::int32_t { clickGetProp_noCount_tip };

// A text in the config table. The only one is the message for tasks that are done for today.
struct SeasonRollOtherConfig {
  SeasonRollOtherConfigKey key{};
  std::string value;
};
REFLECT(SeasonRollOtherConfig, key, value)

// Format of the config table SeasonRollActivityConfigData.
struct SeasonRollActivityConfigData {
  SeasonRollTaskConfig rollTaskConfig;
  std::vector<SeasonRollOtherConfig> rollOtherConfig;
};
REFLECT(SeasonRollActivityConfigData, rollTaskConfig, rollOtherConfig)

// Guarantees special cells to frequent players: after more than "count" throws, the player stops at each
// special cell in reach, until he has stopped at "target" of them.
struct SpecialRoundInfo {
  int count = 0;
  int target = 0;
};
REFLECT(SpecialRoundInfo, count, target)

// The player's position on the ring, and how often he has thrown the die and reached certain cells.
struct SeasonRollDiceInfo {
  std::string id;  // ID of the player's cell; empty before the first start
  int diceCount = 0;
  int specialCount = 0;
  int startCount = 0;  // how often a start cell was passed or reached
};
REFLECT(SeasonRollDiceInfo, id, diceCount, specialCount, startCount)

// How often the player has earned dice today.
struct SeasonRollTaskInfo {
  // a time on the day for which the counts hold, as Unix time in seconds; 0: never set
  std::int64_t dayTick = 0;
  int picDayCount = 0;
  int watchAdDayCount = 0;
  bool redTip = false;  // true on a new day until the player has seen its tasks
};
REFLECT(SeasonRollTaskInfo, dayTick, picDayCount, watchAdDayCount, redTip)

// Saved data of the dice game.
struct SeasonRollSaveData {
  int activity_id = 0;
  int token = 0;
  bool showGuide = false;  // true once the player has thrown a die, so the guide isn't shown again
  SeasonRollDiceInfo rollDiceInfo;
  SeasonRollTaskInfo rollTaskInfo;
  std::vector<SpecialRoundInfo> specialRoundInfos;

  void Reset(int id) { *this = {.activity_id = id, .token = 1}; }
  bool IsAheadOf(const SeasonRollSaveData& other) const;
  void FixData();  // corrects impossible values from damaged files

  void InitSpecialRoundInfos(const std::vector<SpecialRoundConfig>& configs);
  // whether the next special cell in reach must be chosen, see SpecialRoundInfo
  bool CanSpecialRoundConfig() const;
};
REFLECT(SeasonRollSaveData, activity_id, token, showGuide, rollDiceInfo, rollTaskInfo, specialRoundInfos)

}  // namespace vessa
