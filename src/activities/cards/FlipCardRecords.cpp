#include "activities/cards/FlipCardRecords.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/tools/ParseHelper.h"
#include "net/ServerRecords.h"

namespace vessa {

FlipCardActivityData FlipCardActivityData::Copy(const TempData_FlipCardInfo& info, DateTime now)
{
  using enum FlipCardTaskTypeEnum;
  FlipCardActivityData data{.id = info.id,
                            .StartDt = ParseHelper::ParseStringToDateTime(info.start, DateTime::Min()),
                            .EndDt = ParseHelper::ParseStringToDateTime(info.end, DateTime::Min()),
                            .tokenCount = 1};
  JsonValue content;
  if (std::string reason; !info.content.empty() && !FromJson(info.content, content, &reason))
    Log::Warning("The texts of the server's flip card event can't be read: " + reason);
  data.titleKey = content["title_key"].GetText();
  data.descKey = content["desc_key"].GetText();
  data.conditions = ConditionHelper::ParseCondition(info.trigger, ConditionUse::Activity);
  for (const auto& picture : info.picList) {
    if (!SafeName(picture.picName).empty() && !data.FindCard(picture.picName))
      data.containPicNameArray.push_back({picture.picName});
  }
  for (const auto& picture : info.rewardList) {
    if (!SafeName(picture.picName).empty())
      data.rewardsPicNameArray.push_back(picture.picName);
  }
  for (const auto type : {Login, WatchAd, FinishOnePic, FinishMultiPic})
    data.taskArray.push_back(
        {.type = type,
         .taskState = type == Login ? FlipCardTaskState::FinishedWithoutClaim : FlipCardTaskState::NotFinish,
         .refreshDt = now});
  return data;
}

void FlipCardActivityData::Update(const FlipCardActivityData& fresh)
{
  StartDt = fresh.StartDt;
  EndDt = fresh.EndDt;
  titleKey = fresh.titleKey;
  descKey = fresh.descKey;
  for (const FlipCardActivityPicData& card : fresh.containPicNameArray) {
    if (!FindCard(card.picName))
      containPicNameArray.push_back({card.picName});
  }
  rewardsPicNameArray = fresh.rewardsPicNameArray;
  conditions = fresh.conditions;
}

const FlipCardTask* FlipCardActivityData::FindTask(FlipCardTaskTypeEnum type) const
{
  const auto found = std::ranges::find(taskArray, type, &FlipCardTask::type);
  return found == taskArray.end() ? nullptr : &*found;
}

FlipCardTask* FlipCardActivityData::FindTask(FlipCardTaskTypeEnum type, FlipCardTaskState state)
{
  const auto found = std::ranges::find_if(
      taskArray, [&](const FlipCardTask& task) { return task.type == type && task.taskState == state; });
  return found == taskArray.end() ? nullptr : &*found;
}

FlipCardActivityPicData* FlipCardActivityData::FindCard(const std::string& picName)
{
  const auto found = std::ranges::find(containPicNameArray, picName, &FlipCardActivityPicData::picName);
  return found == containPicNameArray.end() ? nullptr : &*found;
}

bool FlipCardActivityData::Has(const std::string& picName) const
{
  return !picName.empty() &&
         (std::ranges::find(containPicNameArray, picName, &FlipCardActivityPicData::picName) !=
              containPicNameArray.end() ||
          std::ranges::find(rewardsPicNameArray, picName) != rewardsPicNameArray.end());
}

int FlipCardActivityData::CountPainted() const
{
  return int(std::ranges::count_if(containPicNameArray, [](const FlipCardActivityPicData& card) {
    return card.haveFlip && DataHelper::IsPictureHasFinished(card.picName);
  }));
}

bool FlipCardActivityData::IsAllPainted() const
{
  return !containPicNameArray.empty() && CountPainted() == int(containPicNameArray.size());
}

bool FlipCardActivityData::IsPrizeWaiting() const
{
  return !haveClaimRewardPic && !GetPrize().empty() && IsAllPainted();
}

PlayerRewards FlipCardActivityData::GetPresent() const
{
  PromisedRewards rewards;
  rewards.AddPictures(GetPrize());
  return rewards.ForPlayer();
}

int FlipCardActivityData::CountFinished() const
{
  return CountPainted() + int(haveClaimRewardPic && DataHelper::IsPictureHasFinished(GetPrize()));
}

bool FlipCardActivityData::IsSomethingClaimable() const
{
  return std::ranges::find(taskArray, FlipCardTaskState::FinishedWithoutClaim, &FlipCardTask::taskState) !=
         taskArray.end();
}

bool FlipCardActivityData::HasTaskLeft() const
{
  return std::ranges::any_of(
      taskArray, [](const FlipCardTask& task) { return task.taskState != FlipCardTaskState::HaveClaim; });
}

bool FlipCardActivityData::WaitsForPlayer() const
{
  if (!haveShowMainWindow)
    return true;
  if (haveClaimRewardPic)
    return false;
  const bool hasHidden = std::ranges::find(containPicNameArray, false, &FlipCardActivityPicData::haveFlip) !=
                         containPicNameArray.end();
  return IsSomethingClaimable() || (hasHidden && tokenCount > 0) || IsPrizeWaiting();
}

}  // namespace vessa
