#include "achievements/AchievementRewardDataProxy.h"
#include "analytics/ReportedState.h"
#include "data/DataHelper.h"

namespace vessa {

template <class Is>
static int CountTiers(Is is)
{
  int count = 0;
  for (const AchievementInfo* const info : DataHelper::GetAchievementInfoList())
    count += int(std::ranges::count_if(info->rewardInfoList, is));
  return count;
}

void RegisterAchievements()
{
  DataSets<LocalData>::Fill<AchievementRewardDataProxy>(LocalData::AchievementReward);
  DataHelper::AddAchievementFinishCount.Fill([](int count, AchievementRewardType type, int picClassId) {
    if (AchievementRewardDataProxy* const achievements = AchievementRewardDataProxy::Get())
      achievements->AddFinishCount(count, type, picClassId);
  });
  DataHelper::DeleteAchievements.Fill([] {
    if (AchievementRewardDataProxy* const achievements = AchievementRewardDataProxy::Get())
      achievements->DeleteData();
  });
  ReportedState::GetAchievementCount.Fill([] { return CountTiers(&AchievementRewardInfo::IsFinish); });
}

}  // namespace vessa
