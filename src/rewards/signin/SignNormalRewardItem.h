#pragma once

#include "rewards/signin/SignRewardItemBase.h"

namespace vessa {

// A normal day in the SignWindow. It shows its reward from the start, and pays it at once.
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
