#include "rewards/signin/SignDayRewardData.h"

namespace vessa {

SignDayRewardData SignDayRewardData::Of(const PlayerRewards& rewards)
{
  SignDayRewardData record{.pics = rewards.GetPictures().GetNames()};
  if (!record.pics.empty())
    record.type = SignRewardType::BonusPic;
  else if (!rewards.GetProps().empty())
    record.propData = rewards.GetProps().front();
  return record;
}

PlayerRewards ChooseReward(const std::vector<std::string>& pics, const std::vector<AddPropInfo>& props)
{
  PromisedRewards rewards;
  rewards.pictures = pics;
  rewards.instead = props;
  return rewards.ForPlayer();
}

}  // namespace vessa
