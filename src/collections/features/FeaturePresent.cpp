#include "collections/features/FeaturePresent.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/files/Files.h"
#include "framework/Ask.h"
#include "net/NetDataHelper.h"

namespace vessa {

static const std::vector<AddPropInfo> ofUnnamed = {{PropType::Hint, 2}, {PropType::VideoToken, 2}};

// Returns the rewards that the server names. A collection without hints and tokens gets the default ones, a
// story doesn't.
static PromisedRewards GetRewards(const std::string& featureId)
{
  PromisedRewards rewards;
  rewards.AddProp(PropType::Hint, NetDataHelper::GetFeatureRewardCount_hint(featureId));
  rewards.AddProp(PropType::VideoToken, NetDataHelper::GetFeatureRewardCount_video(featureId));
  if (rewards.props.empty() && NetDataHelper::GetFeatureType(featureId) != FeatureThemeType::Books)
    rewards.props = ofUnnamed;
  if (const NetFeatureConfig* const feature = NetDataHelper::GetNetFeatureConfig(featureId)) {
    const auto& all = feature->rewardList;
    const auto picture = std::ranges::find(all, FeatureRewardType::Pic, &FeatureReward::rewardType);
    if (picture != all.end())
      rewards.AddPictures(picture->picName);
  }
  return rewards;
}

PlayerRewards FeaturePresent::Get(const std::string& featureId)
{
  return GetRewards(featureId).ForPlayer();
}

std::vector<RewardItem::RewardData> FeaturePresent::GetItems(const std::string& featureId)
{
  if (DataHelper::GetFeatureRewardType(featureId) != FeatureRewardStatus::Got)
    return Get(featureId).GetItems();
  PromisedRewards rewards = GetRewards(featureId);
  const int hintsForPicture = Ask<PlayerDataProxy>([&](const PlayerDataProxy& player) {
    return player.GetPlayerData().GetFeatureReward(featureId).hintsForPicture;
  });
  rewards.AddProp(PropType::Hint, hintsForPicture);
  std::vector<RewardItem::RewardData> items;
  for (const AddPropInfo& prop : rewards.props)
    items.push_back({.ItemType = prop.type, .ItemNum = prop.count});
  if (!rewards.pictures.empty() && hintsForPicture == 0)
    items.push_back({.ItemType = PropType::Pic, .ItemNum = 1});
  return items;
}

bool FeaturePresent::HasPicture(const std::string& featureId)
{
  const auto items = GetItems(featureId);
  return std::ranges::find(items, PropType::Pic, &RewardItem::RewardData::ItemType) != items.end();
}

// Pays the hints and tokens, but not the reward picture, which appears in the finished collection by itself.
// If the server names no hints or tokens for a story, the default ones are paid.
static bool Gather(const std::string& featureId, PropChangedReason reason)
{
  const Files::Together claimAndProps;
  const PlayerRewards present = FeaturePresent::Get(featureId);
  if (!Ask(&PlayerDataProxy::TakeFeatureReward, featureId, present.GetHintsForPictures()))
    return false;
  DataHelper::AddMultiPropCount(present.GetProps().empty() ? ofUnnamed : present.GetProps(), reason);
  return true;
}

bool DataHelper::GatherFeatureReward(const std::string& featureId)
{
  return Gather(featureId, PropChangedReason::FeatureReward);
}

bool DataHelper::GatherFeatureReward_Story(const std::string& featureId)
{
  return Gather(featureId, PropChangedReason::FeatureReward_Story);
}

}  // namespace vessa
