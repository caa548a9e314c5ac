#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "data/Props.h"

namespace vessa {

enum class AchievementRewardStatus : std::int32_t { UnFinish, NoGet, Get };

// What a tier asks for, and what it pays.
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

// A tier of an achievement.
struct AchievementRewardInfo {
  int id = 0;  // its place
  RewardConfig config;
  AchievementRewardStatus status{};
  std::string date;  // when it was reached

  bool IsFinish() const { return status != AchievementRewardStatus::UnFinish; }
  bool IsNotGet() const { return status == AchievementRewardStatus::NoGet; }
};

struct AchievementInfo {
  AchievementRewardType type{};
  int picClassId = -1;  // only of FinishGalleryPicture
  int totalFinishCount = 0;
  std::vector<AchievementRewardInfo> rewardInfoList;  // the smallest first

  bool IsFinishAll() const { return std::ranges::all_of(rewardInfoList, &AchievementRewardInfo::IsFinish); }
};

namespace DataHelper {

// Without the classes that the gallery doesn't have, unless something was finished in them.
std::vector<const AchievementInfo*> GetAchievementInfoList();
const AchievementInfo* GetAchievementInfo(AchievementRewardType type, int picClassId = -1);
// False: there is nothing to be had.
bool GatherAchievementReward(AchievementRewardType type, int picClassId, int stageId);

}  // namespace DataHelper
}  // namespace vessa
