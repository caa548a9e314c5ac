#include "achievements/AchievementUIData.h"

#include "config/Texts.h"
#include "engine/base/Format.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/NetDataHelper.h"

namespace vessa {

using enum AchievementRewardType;

namespace {

// Title and description of each achievement.
struct KindTexts {
  AchievementRewardType type;
  const char* title;
  const char* content;
};
constexpr KindTexts kinds[] = {
    {SwitchColorRoom, "One Big Step", "Manually switch color 10 times"},
    {GatherHint, "Tech Adept", "Get 10 hints"},
    {UseHint, "Tech Master", "Use 15 hints"},
    {CollectPicture, "Art Gallery", "Like 15 pictures"},
    {FinishOnePackFeaturePicture, "Gatherer", "Complete 1 Feature pack"},
    {SavePicture, "Art Collector", "Save 15 pictures"},
    {ActiveDay, "Cozy Place", "Return to app for {0} days"},
    {FinishPicture, "Coloring Master", "Complete {0} pictures"},
    {FinishDailyPicture, "Daily Habit", "Complete {0} Daily pictures"},
    {SharePicture, "Sharing Art", "Share {0} pictures"},
    {FinishGalleryPicture, "{0} Collector", "Complete {0} {1} pictures"},
    {Finish365DailyPicture, "Challenge Accepted!", "Complete 365 Daily pictures"},
    {RepeatFinishPicture, "Perfectionist", "Replay 3 pictures"},
};

std::string GetText(const char* key)
{
  return DataHelper::GetLocalizationText(key);
}

std::string GetContent(const KindTexts& kind, const AchievementUIData& data, const std::string& className)
{
  if (data.type == RepeatFinishPicture && !data.IsReached())
    return GetText("???");
  if (data.type == FinishPicture && data.needFinishCount == 1)
    return GetText("Complete 1 picture");
  if (data.type == FinishGalleryPicture)
    return Format(GetText(kind.content), className, data.needFinishCount);
  return Format(GetText(kind.content), data.needFinishCount);
}

template <class Is>
int CountTiers(Is is)
{
  int count = 0;
  for (const AchievementInfo* const info : DataHelper::GetAchievementInfoList())
    count += int(std::ranges::count_if(info->GetPossibleTiers(), is));
  return count;
}

}  // namespace

AchievementUIData AchievementUIDataHelper::GetAchievementUIData(const AchievementInfo& info,
                                                                const AchievementRewardInfo& tier)
{
  AchievementUIData data;
  data.type = info.type;
  data.picClassId = info.picClassId;
  data.rewardId = tier.id;
  data.status = tier.status;
  data.curFinishCount = info.totalFinishCount;
  data.needFinishCount = tier.config.needFinishCount;
  const int before = tier.id > 0 ? info.rewardInfoList[tier.id - 1].config.needFinishCount : 1;
  data.isInProgress = info.totalFinishCount >= before && info.totalFinishCount < data.needFinishCount;
  data.propType = tier.config.GetPayment().type;
  data.propNum = tier.config.GetPayment().count;

  data.picName = "achievement_" + ZephTools::GetEnumName(info.type);
  std::string className;
  if (info.picClassId >= 0) {
    const PictureClass* const picClass = NetDataHelper::GetPicClassById(info.picClassId);
    className = picClass ? picClass->name : std::to_string(info.picClassId);
    data.picName += "_" + className;
    className = DataHelper::GetLocalizationText(className);
  }
  const KindTexts& kind = *std::ranges::find(kinds, info.type, &KindTexts::type);
  data.title = Format(GetText(kind.title), className);
  data.content = GetContent(kind, data, className);
  if (data.IsReached() && !tier.date.empty())
    data.date = GetText("Obtained on") +
                ParseHelper::ParseStringToLongDateTime(tier.date, {}).ToString(" yyyy-MM-dd");
  return data;
}

const AchievementRewardInfo& AchievementUIDataHelper::GetCurrentTier(const AchievementInfo& info)
{
  const auto tiers = info.GetPossibleTiers();
  for (const auto status : {AchievementRewardStatus::NoGet, AchievementRewardStatus::UnFinish}) {
    const auto tier = std::ranges::find(tiers, status, &AchievementRewardInfo::status);
    if (tier != tiers.end())
      return *tier;
  }
  return tiers.empty() ? info.rewardInfoList.front() : tiers.back();
}

int AchievementUIDataHelper::CountRewardsToGather(const AchievementInfo& info)
{
  return int(std::ranges::count_if(info.rewardInfoList, &AchievementRewardInfo::IsNotGet));
}

int AchievementUIDataHelper::GetCountAchievementRewardCanGather()
{
  return CountTiers(&AchievementRewardInfo::IsNotGet);
}

std::pair<int, int> AchievementUIDataHelper::GetTotalAchievementRewardStatus()
{
  return {CountTiers(&AchievementRewardInfo::IsFinish), CountTiers([](const auto&) { return true; })};
}

}  // namespace vessa
