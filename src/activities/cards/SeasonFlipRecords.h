#pragma once

#include <string>
#include <vector>

#include "rewards/PlayerRewards.h"

namespace vessa {

// As the server counts them.
enum class RewardType_SeasonFlip : std::int32_t { Hint = 1, VideoToken, Bucket, Picture, NPK };

// What a card can hide.
struct LevelReward_SeasonFlip {
  RewardType_SeasonFlip reward{};
  std::string para_str;  // names of pictures, separated by commas
  int para_int = 0;      // how many of anything else
  int weight = 0;        // below 1: it never comes

  bool operator==(const LevelReward_SeasonFlip&) const = default;
  bool IsPicture() const { return reward == RewardType_SeasonFlip::Picture; }
  PromisedRewards GetRewards() const;  // empty: it is nothing that can be given
  // With hints in place of a picture that the player has.
  LevelReward_SeasonFlip ForPlayer() const;
};
REFLECT(LevelReward_SeasonFlip, reward, para_str, para_int, weight)

// The server's settings. There are as many rounds with a picture as pictures; endless ones follow.
struct SeasonFlipConfig_Server {
  int preWarm_hour = 0;
  std::vector<LevelReward_SeasonFlip> normalLevelConfig;  // beside the picture
  std::vector<std::string> normalLevelPicConfig;
  int normalLevelPicWeight = 100;
  std::vector<LevelReward_SeasonFlip> endlessLevelConfig;
};
REFLECT(SeasonFlipConfig_Server, preWarm_hour, normalLevelConfig, normalLevelPicConfig, normalLevelPicWeight,
        endlessLevelConfig)

struct SaveData_SeasonFlip {
  static constexpr int cards = 9;

  int activity_id = 0;
  int token = 0;
  int chapterIndex = 0;                     // the round
  std::vector<int> list_haveFlipCardIndex;  // the places of its turned cards, in their order
  int haveCollectToken_byPaint = 0;
  int dayOfYear_login = -1;    // when the day's token was last taken
  int dayOfYear_watchAd = -1;  // the same for the one that a video brings
  // What the cards of this round bring, the first one first, whichever card that is. Of turned ones it is
  // what the player has got.
  std::vector<LevelReward_SeasonFlip> list_reward;

  void Reset(int id);  // the game draws its cards
  bool IsAheadOf(const SaveData_SeasonFlip& other) const;
  void FixData();  // what no game has written

  int CountTurned() const { return int(list_haveFlipCardIndex.size()); }
};
REFLECT(SaveData_SeasonFlip, activity_id, token, chapterIndex, list_haveFlipCardIndex,
        haveCollectToken_byPaint, dayOfYear_login, dayOfYear_watchAd, list_reward)

}  // namespace vessa
