#include "rewards/SignDayRewardData.h"

#include <algorithm>

#include "data/BonusPictures.h"
#include "data/DataHelper.h"

namespace vessa {

SignDayRewardData ChooseReward(const std::vector<std::string>& pics, const AddPropInfo& props)
{
  SignDayRewardData reward;
  std::ranges::copy_if(pics, std::back_inserter(reward.pics), &DataHelper::CanWinPicture);
  if (reward.pics.empty())
    reward.propData = props;
  else
    reward.type = SignRewardType::BonusPic;
  return reward;
}

void PayReward(const SignDayRewardData& reward, PropChangedReason reason)
{
  if (reward.type == SignRewardType::BonusPic)
    DataHelper::TryAddPicsToBonusList(reward.pics);
  else
    DataHelper::AddPropCount(reward.propData.count, reward.propData.type, reason, {.savesAtOnce = true});
}

}  // namespace vessa
