#include "activities/egg/EggRecords.h"

#include <algorithm>
#include <set>

#include "activities/common/LimitCount.h"

namespace vessa {

bool EggTaskInfo::CheckReset(DateTime now)
{
  if (dayTick > 0 && DateTime(dayTick).Date() == now.Date())
    return false;
  *this = {.dayTick = now.Ticks()};
  return true;
}

void EggSaveData::FixData()
{
  EggCurrentTokenInfo& totals = currentTokenInfo;
  for (int* const number :
       {&token, &totals.userToken, &eggTaskInfo.usePropDayCount, &eggTaskInfo.watchAdDayCount})
    *number = LimitCount(*number);
  totals.globalToken = std::max(totals.globalToken, 0);
  totals.globalToken_show = std::clamp(totals.globalToken_show, 0, totals.globalToken);
  totals.userToken_show = std::clamp(totals.userToken_show, 0, totals.userToken);
}

PromisedRewards EggRewards::Read() const
{
  static constexpr PropType types[] = {PropType::Hint, PropType::VideoToken, PropType::Bucket};
  PromisedRewards rewards;
  for (const EggRewardConfig& reward : normal) {
    if (reward.type == EggRewardType::Picture)
      rewards.pictures.insert(rewards.pictures.end(), reward.picIds.begin(), reward.picIds.end());
    else
      rewards.AddProp(types, std::size_t(reward.type), reward.count);
  }
  return rewards;
}

template <class Level, class... Target>
static bool Rises(const std::vector<Level>& levels, Target Level::*... target)
{
  std::set<std::string> names{""};
  for (std::size_t i = 0; i < levels.size(); ++i) {
    const Level* const before = i > 0 ? &levels[i - 1] : nullptr;
    const bool isNew = names.insert(levels[i].id).second;
    if (!isNew || ((levels[i].*target < (before ? before->*target : 0)) || ...))
      return false;
  }
  return !levels.empty();
}

bool IsLadder(const std::vector<EggGlobalLevelConfig>& levels)
{
  return Rises(levels, &EggGlobalLevelConfig::targetGlobleToken, &EggGlobalLevelConfig::targetUserToken);
}

bool IsLadder(const std::vector<EggUserLevelConfig>& levels)
{
  return Rises(levels, &EggUserLevelConfig::targetToken);
}

float GetLevelProgress(int count, std::optional<int> targetBefore, int target)
{
  const int start = targetBefore ? *targetBefore + 1 : 0, way = target - start;
  if (way <= 0)
    return count >= target ? 1 : 0;
  return float(std::clamp(count - start, 0, way)) / float(way);
}

}  // namespace vessa
