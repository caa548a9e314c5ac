#pragma once

#include <algorithm>
#include <span>
#include <string>
#include <vector>

#include "data/Props.h"

namespace vessa {

enum class AchievementRewardStatus : std::int32_t { UnFinish, NoGet, Get };

// What a tier requires and what it pays.
struct RewardConfig {
  int needFinishCount = 0;
  int hintCount = 0;
  int videoTokenCount = 0;

  AddPropInfo GetPayment() const
  {
    return hintCount > 0 ? AddPropInfo{PropType::Hint, hintCount}
                         : AddPropInfo{PropType::VideoToken, videoTokenCount};
  }
};

// One tier of an achievement.
struct AchievementRewardInfo {
  int id = 0;  // index of the tier
  RewardConfig config;
  AchievementRewardStatus status{};
  std::string date;  // time at which the tier was reached; empty before

  bool IsFinish() const { return status != AchievementRewardStatus::UnFinish; }
  bool IsNotGet() const { return status == AchievementRewardStatus::NoGet; }
};

// An achievement with its tiers and the player's progress.
struct AchievementInfo {
  AchievementRewardType type{};
  int picClassId = -1;  // gallery category for FinishGalleryPicture, otherwise -1
  int totalFinishCount = 0;
  int mostCount = -1;  // highest count that the player can reach; -1: unlimited or unknown
  std::vector<AchievementRewardInfo> rewardInfoList;  // lowest tier first

  bool IsFinishAll() const { return std::ranges::all_of(rewardInfoList, &AchievementRewardInfo::IsFinish); }
  // Returns the tiers that the player has reached or can still reach.
  std::span<const AchievementRewardInfo> GetPossibleTiers() const
  {
    const auto isPossible = [this](const AchievementRewardInfo& tier) {
      return tier.IsFinish() || mostCount < 0 || tier.config.needFinishCount <= mostCount;
    };
    return std::span(rewardInfoList).first(std::ranges::count_if(rewardInfoList, isPossible));
  }
};

namespace DataHelper {

// Returns the achievements that the player has won or can still win. Leaves out a gallery category if it has
// too few pictures, or if it has no tab and the player hasn't finished any of its pictures.
std::vector<const AchievementInfo*> GetAchievementInfoList();
const AchievementInfo* GetAchievementInfo(AchievementRewardType type, int picClassId = -1);
// Pays the reward of the tier with the index stageId. Returns false if there is none to collect.
bool GatherAchievementReward(AchievementRewardType type, int picClassId, int stageId);

}  // namespace DataHelper
}  // namespace vessa
