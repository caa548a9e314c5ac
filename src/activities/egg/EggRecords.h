#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "rewards/PlayerRewards.h"

// All players fill one basket with eggs. There are two ladders of presents: that of the world, and the
// player's own.
namespace vessa {

// What the player has done, as it is stored

struct EggLevelInfo {
  std::string id;
  bool isGot = false;
};
REFLECT(EggLevelInfo, id, isGot)

struct EggTaskInfo {
  std::int64_t dayTick = 0;  // when these counts began; 0: never
  int usePropDayCount = 0, watchAdDayCount = 0;
  std::int64_t lastWatchAdTimeTick = 0;  // in Unix seconds

  bool CheckReset(DateTime now);  // true: a new day has begun
};
REFLECT(EggTaskInfo, dayTick, usePropDayCount, watchAdDayCount, lastWatchAdTimeTick)

struct EggCurrentTokenInfo {
  int globalToken = 0;                           // of all players, as the server has told
  int userToken = 0;                             // handed in by this one
  int globalToken_show = 0, userToken_show = 0;  // as far as he has seen them
  int maxUserTarget = 0, maxGlobalTarget = 0;    // of the last levels
  std::int64_t lastUpdateTimeTick = 0;           // when globalToken last rose, in Unix seconds
};
REFLECT(EggCurrentTokenInfo, globalToken, userToken, globalToken_show, userToken_show, maxUserTarget,
        maxGlobalTarget, lastUpdateTimeTick)

struct EggSaveData {
  int activity_id = 0;
  int token = 0;  // not yet handed in
  std::vector<EggLevelInfo> globalLevelInfos, userLevelInfos;
  EggTaskInfo eggTaskInfo;
  EggCurrentTokenInfo currentTokenInfo;

  void Reset(int id) { *this = {.activity_id = id, .token = 5}; }
  void FixData();
};
REFLECT(EggSaveData, activity_id, token, globalLevelInfos, userLevelInfos, eggTaskInfo, currentTokenInfo)

// The ladders, as our table and the server write them

enum class EggRewardType : std::int32_t { Hint, VideoToken, Bucket, Picture };
struct EggRewardConfig {
  EggRewardType type{};
  int count = 0;
  std::vector<std::string> picIds;
};
REFLECT(EggRewardConfig, type, count, picIds)

struct EggRewards {
  std::vector<EggRewardConfig> normal;

  PromisedRewards Read() const;
};
REFLECT(EggRewards, normal)

struct EggGlobalLevelConfig {
  std::string id;             // its name on the screen
  int targetGlobleToken = 0;  // both totals are needed
  int targetUserToken = 0;
  EggRewards rewards;

  bool IsFinish(int global, int user) const
  {
    return IsGlobalProgressFinish(global) && user >= targetUserToken;
  }
  bool IsGlobalProgressFinish(int global) const { return global >= targetGlobleToken; }
};
REFLECT(EggGlobalLevelConfig, id, targetGlobleToken, targetUserToken, rewards)

struct EggUserLevelConfig {
  std::string id;
  int targetToken = 0;
  EggRewards rewards;

  bool IsFinish(int count) const { return count >= targetToken; }
};
REFLECT(EggUserLevelConfig, id, targetToken, rewards)

struct EggTaskConfig {
  int token_pic = 0, token_useProp = 0, token_watchAd = 0;  // eggs each time
  int dayMaxCount_useProp = 0, dayMaxCount_watchAd = 0;
  int cdSeconds_watchAd = 0;  // between two videos
};
REFLECT(EggTaskConfig, token_pic, token_useProp, token_watchAd, dayMaxCount_useProp, dayMaxCount_watchAd,
        cdSeconds_watchAd)

// tables/EggActivityConfigData
struct EggActivityConfigData {
  std::vector<EggGlobalLevelConfig> eggGlobalLevelConfigs;
  std::vector<EggUserLevelConfig> eggUserLevelConfigs;
  EggTaskConfig eggTaskConfig;
};
REFLECT(EggActivityConfigData, eggGlobalLevelConfigs, eggUserLevelConfigs, eggTaskConfig)

// The server's settings: another ladder for the world, if any.
struct EggJsonConfig_Server {
  std::vector<EggGlobalLevelConfig> globalLevelConfigs;
};
REFLECT(EggJsonConfig_Server, globalLevelConfigs)

// Each level has a name of its own, and none needs less than the one before.
bool IsLadder(const std::vector<EggGlobalLevelConfig>& levels);
bool IsLadder(const std::vector<EggUserLevelConfig>& levels);

// How far a total is on its way to a level, whose way begins behind the target before: from 0 to 1.
float GetLevelProgress(int count, std::optional<int> targetBefore, int target);

}  // namespace vessa
