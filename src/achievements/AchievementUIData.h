#pragma once

#include <string>
#include <utility>

#include "achievements/Achievements.h"

namespace vessa {

// One tier of an achievement, as screens show it.
struct AchievementUIData {
  AchievementRewardType type{};
  int picClassId = -1;
  int rewardId = 0;  // its place among the tiers
  AchievementRewardStatus status{};
  int curFinishCount = 0, needFinishCount = 0;
  bool isInProgress = false;
  PropType propType{};
  int propNum = 0;
  std::string picName;  // of its badge
  std::string title, content;
  std::string date;  // "Obtained on ..."; empty before

  bool IsReached() const { return status != AchievementRewardStatus::UnFinish; }
  bool IsGray() const { return !IsReached() && !isInProgress; }
  std::string GetStatisticsTypeStr() const { return picName + "_" + std::to_string(needFinishCount); }
};

namespace AchievementUIDataHelper {

AchievementUIData GetAchievementUIData(const AchievementInfo& info, const AchievementRewardInfo& tier);
// The one to claim, else the one to reach, else the last.
const AchievementRewardInfo& GetCurrentTier(const AchievementInfo& info);

int CountRewardsToGather(const AchievementInfo& info);
int GetCountAchievementRewardCanGather();
std::pair<int, int> GetTotalAchievementRewardStatus();  // reached tiers, and all there are

}  // namespace AchievementUIDataHelper
}  // namespace vessa
