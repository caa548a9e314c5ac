#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "rewards/PlayerRewards.h"

// Data of the egg event. All players together fill a nest with eggs. There are two lists of levels with
// rewards: global ones for the total of all players, and the player's own.
namespace vessa {

// Whether the player has taken the reward of a level.
struct EggLevelInfo {
  std::string id;
  bool isGot = false;
};
REFLECT(EggLevelInfo, id, isGot)

// How often the player has earned eggs today.
struct EggTaskInfo {
  std::int64_t dayTick = 0;  // a time on the day for which the counts hold, as DateTime ticks; 0: never set
  int usePropDayCount = 0, watchAdDayCount = 0;
  std::int64_t lastWatchAdTimeTick = 0;  // Unix time in seconds of today's last video for eggs; 0: none

  bool CheckReset(DateTime now);  // Resets the daily counts if a new day has begun. Returns whether it did.
};
REFLECT(EggTaskInfo, dayTick, usePropDayCount, watchAdDayCount, lastWatchAdTimeTick)

// Totals of the submitted eggs.
struct EggCurrentTokenInfo {
  int globalToken = 0;  // eggs submitted by all players, as last reported by the server
  int userToken = 0;    // eggs submitted by this player
  int globalToken_show = 0, userToken_show = 0;  // totals that the player has already seen on the screen
  int maxUserTarget = 0, maxGlobalTarget = 0;    // eggs needed for the last level
  std::int64_t lastUpdateTimeTick = 0;           // Unix time in seconds when globalToken last increased
};
REFLECT(EggCurrentTokenInfo, globalToken, userToken, globalToken_show, userToken_show, maxUserTarget,
        maxGlobalTarget, lastUpdateTimeTick)

// The player's saved eggs, totals and taken rewards in one egg event.
struct EggSaveData {
  int activity_id = 0;
  int token = 0;  // eggs that the player has not submitted yet
  std::vector<EggLevelInfo> globalLevelInfos, userLevelInfos;
  EggTaskInfo eggTaskInfo;
  EggCurrentTokenInfo currentTokenInfo;

  void Reset(int id) { *this = {.activity_id = id, .token = 5}; }
  void FixData();
};
REFLECT(EggSaveData, activity_id, token, globalLevelInfos, userLevelInfos, eggTaskInfo, currentTokenInfo)

enum class EggRewardType : std::int32_t { Hint, VideoToken, Bucket, Picture };
// A reward for reaching a level: a number of hints, tokens or buckets, or a list of pictures.
struct EggRewardConfig {
  EggRewardType type{};
  int count = 0;
  std::vector<std::string> picIds;
};
REFLECT(EggRewardConfig, type, count, picIds)

// All rewards of a level, which the config table and the server's settings contain under "normal".
struct EggRewards {
  std::vector<EggRewardConfig> normal;

  PromisedRewards Read() const;
};
REFLECT(EggRewards, normal)

// A level that all players reach together.
struct EggGlobalLevelConfig {
  std::string id;  // ID of the level, which is also shown as its number
  // number of eggs that all players must submit; the player himself must also submit targetUserToken eggs
  int targetGlobleToken = 0;
  int targetUserToken = 0;
  EggRewards rewards;

  bool IsFinish(int global, int user) const
  {
    return IsGlobalProgressFinish(global) && user >= targetUserToken;
  }
  bool IsGlobalProgressFinish(int global) const { return global >= targetGlobleToken; }
};
REFLECT(EggGlobalLevelConfig, id, targetGlobleToken, targetUserToken, rewards)

// A level that the player reaches with his own eggs.
struct EggUserLevelConfig {
  std::string id;
  int targetToken = 0;
  EggRewards rewards;

  bool IsFinish(int count) const { return count >= targetToken; }
};
REFLECT(EggUserLevelConfig, id, targetToken, rewards)

// How many eggs the tasks earn, and how often on one day.
struct EggTaskConfig {
  // eggs for a finished picture, for using a hint or bucket, and for a video
  int token_pic = 0, token_useProp = 0, token_watchAd = 0;
  int dayMaxCount_useProp = 0, dayMaxCount_watchAd = 0;
  int cdSeconds_watchAd = 0;  // minimum seconds between two videos
};
REFLECT(EggTaskConfig, token_pic, token_useProp, token_watchAd, dayMaxCount_useProp, dayMaxCount_watchAd,
        cdSeconds_watchAd)

// Format of the config table EggActivityConfigData.
struct EggActivityConfigData {
  std::vector<EggGlobalLevelConfig> eggGlobalLevelConfigs;
  std::vector<EggUserLevelConfig> eggUserLevelConfigs;
  EggTaskConfig eggTaskConfig;
};
REFLECT(EggActivityConfigData, eggGlobalLevelConfigs, eggUserLevelConfigs, eggTaskConfig)

// Settings from the server. If they contain valid global levels, these replace the levels of the config
// table.
struct EggJsonConfig_Server {
  std::vector<EggGlobalLevelConfig> globalLevelConfigs;
};
REFLECT(EggJsonConfig_Server, globalLevelConfigs)

// Returns whether the list of levels is valid: it isn't empty, all IDs are different, and no target is lower
// than the one before.
bool IsLadder(const std::vector<EggGlobalLevelConfig>& levels);
bool IsLadder(const std::vector<EggUserLevelConfig>& levels);

// Returns how far "count" has come from the previous level's target to the target of this level, from 0 to 1.
float GetLevelProgress(int count, std::optional<int> targetBefore, int target);

}  // namespace vessa
