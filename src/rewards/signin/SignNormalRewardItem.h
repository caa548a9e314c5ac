#pragma once

#include "rewards/signin/SignRewardItemBase.h"

namespace vessa {

// A day whose house shows what it gives, and gives it at once.
class SignNormalRewardItem : public SignRewardItemBase {
public:
  void Refresh(const SignDayConfig& day, const RoundData& round) override;
  void GetReward(int dayOrder, const PlayerRewards& reward) override;

private:
  Ref<Image> m_icon;
  Ref<Text> m_numTxt;

  REFLECT_FIELDS_FROM(SignNormalRewardItem, SignRewardItemBase, m_icon, m_numTxt)
};

}  // namespace vessa
