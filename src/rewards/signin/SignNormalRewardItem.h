#pragma once

#include "rewards/signin/SignRewardItemBase.h"

namespace vessa {

// A day that gives props, at once.
class SignNormalRewardItem : public SignRewardItemBase {
public:
  void Refresh(const SignDayConfig& day, const RoundData& round) override;
  void GetReward(int dayOrder, const SignDayRewardData& reward) override;

  REFLECT_FIELDS_FROM(SignNormalRewardItem, SignRewardItemBase)
};

}  // namespace vessa
