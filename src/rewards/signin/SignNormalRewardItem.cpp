#include "rewards/signin/SignNormalRewardItem.h"

#include "rewards/signin/SignIn.h"

namespace vessa {

void SignNormalRewardItem::Refresh(const SignDayConfig& day, const RoundData& round)
{
  SignRewardItemBase::Refresh(day, round);
  ShowIcon(day.propReward.type, day.propReward.count);
}

void SignNormalRewardItem::GetReward(int dayOrder, const SignDayRewardData& reward)
{
  if (DataHelper::TryToSign(dayOrder, reward))
    PlaySigned();
}

}  // namespace vessa
