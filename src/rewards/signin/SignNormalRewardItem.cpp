#include "rewards/signin/SignNormalRewardItem.h"

#include "rewards/RewardItem.h"
#include "rewards/signin/SignIn.h"

namespace vessa {

void SignNormalRewardItem::Refresh(const SignDayConfig& day, const RoundData& round)
{
  SignRewardItemBase::Refresh(day, round);
  const SignDayRecord* const record = round.GetSignDayRecord(day.dayOrder);
  const SignDayRewardData reward =
      record
          ? record->rewardData
          : SignDayRewardData::Of(DataHelper::GetAvailableSignReward(day.dayOrder).value_or(PlayerRewards()));
  const bool isPicture = reward.type == SignRewardType::BonusPic;
  m_icon->SetSprite(RewardItem::GetIconName(isPicture ? PropType::Pic : reward.propData.type));
  m_numTxt->SetText("×" + std::to_string(isPicture ? int(reward.pics.size()) : reward.propData.count));
}

void SignNormalRewardItem::GetReward(int dayOrder, const PlayerRewards& reward)
{
  if (DataHelper::TryToSign(dayOrder, reward))
    PlaySigned();
}

}  // namespace vessa
