#pragma once

#include <string>
#include <vector>

#include "rewards/PlayerRewards.h"

namespace vessa {

// The values are those in the server's settings.
enum class RewardType_SeasonFlip : std::int32_t { Hint = 1, VideoToken, Bucket, Picture, NPK };

// A reward that a card can hide.
struct LevelReward_SeasonFlip {
  RewardType_SeasonFlip reward{};
  std::string para_str;  // if the reward is pictures: their names, separated by commas
  int para_int = 0;      // number of hints, buckets or other items; not used for pictures
  int weight = 0;        // A higher weight makes the reward more likely; below 1 it is never drawn.

  bool operator==(const LevelReward_SeasonFlip&) const = default;
  bool IsPicture() const { return reward == RewardType_SeasonFlip::Picture; }
  PromisedRewards GetRewards() const;  // returns an empty PromisedRewards if the type or count is invalid
  // Returns what this player gets: a picture that he already has is replaced by hints.
  LevelReward_SeasonFlip ForPlayer() const;
};
REFLECT(LevelReward_SeasonFlip, reward, para_str, para_int, weight)

// Settings from the server. There is one round of nine cards for each picture in normalLevelPicConfig;
// endless rounds follow.
struct SeasonFlipConfig_Server {
  int preWarm_hour = 0;
  std::vector<LevelReward_SeasonFlip> normalLevelConfig;  // rewards that a round can have besides its picture
  std::vector<std::string> normalLevelPicConfig;
  int normalLevelPicWeight = 100;
  std::vector<LevelReward_SeasonFlip> endlessLevelConfig;
};
REFLECT(SeasonFlipConfig_Server, preWarm_hour, normalLevelConfig, normalLevelPicConfig, normalLevelPicWeight,
        endlessLevelConfig)

// Saved data of the garden's card game.
struct SaveData_SeasonFlip {
  static constexpr int cards = 9;

  int activity_id = 0;
  int token = 0;
  int chapterIndex = 0;  // number of the round, starting with 0
  // places of the cards turned in this round, in the order of turning
  std::vector<int> list_haveFlipCardIndex;
  int haveCollectToken_byPaint = 0;
  int dayOfYear_login = -1;    // day of the year when the daily token was last taken
  int dayOfYear_watchAd = -1;  // day of the year when a video last earned a token
  // Rewards of this round in the order in which the player finds them: the first turned card gets the first
  // reward, whichever card it is. For turned cards this is what the player really got.
  std::vector<LevelReward_SeasonFlip> list_reward;

  void Reset(int id);  // Starts an empty record. OnRecordRead() then draws the rewards.
  bool IsAheadOf(const SaveData_SeasonFlip& other) const;
  void FixData();  // corrects impossible values from damaged files

  int CountTurned() const { return int(list_haveFlipCardIndex.size()); }
};
REFLECT(SaveData_SeasonFlip, activity_id, token, chapterIndex, list_haveFlipCardIndex,
        haveCollectToken_byPaint, dayOfYear_login, dayOfYear_watchAd, list_reward)

}  // namespace vessa
