#pragma once

#include <string>
#include <utility>

#include "achievements/Achievements.h"

namespace vessa {

// One tier of an achievement, as screens show it.
struct AchievementUIData {
  AchievementRewardType type{};
  int picClassId = -1;
  int rewardId = 0;  // index of the tier
  AchievementRewardStatus status{};
  int curFinishCount = 0, needFinishCount = 0;
  bool isInProgress = false;
  PropType propType{};
  int propNum = 0;
  std::string picName;  // name of the badge's image
  std::string title, content;
  std::string date;  // "Obtained on ..."; empty before the tier is reached

  bool IsReached() const { return status != AchievementRewardStatus::UnFinish; }
  bool IsGray() const { return !IsReached() && !isInProgress; }
  std::string GetStatisticsTypeStr() const { return picName + "_" + std::to_string(needFinishCount); }
};

namespace AchievementUIDataHelper {

AchievementUIData GetAchievementUIData(const AchievementInfo& info, const AchievementRewardInfo& tier);
// Returns the first tier whose reward can be collected, otherwise the next to reach, otherwise the last.
const AchievementRewardInfo& GetCurrentTier(const AchievementInfo& info);

int CountRewardsToGather(const AchievementInfo& info);
int GetCountAchievementRewardCanGather();
std::pair<int, int> GetTotalAchievementRewardStatus();  // number of reached tiers, and of all tiers

}  // namespace AchievementUIDataHelper
}  // namespace vessa
