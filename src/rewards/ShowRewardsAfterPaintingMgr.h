#pragma once

#include <map>

#include "framework/Singleton.h"
#include "rewards/ShowRewardItem.h"

namespace vessa {

// Collects the rewards that the player has earned for running events while painting. They are already paid,
// and are shown when the player is back in the main window.
class ShowRewardsAfterPaintingMgr : public Singleton<ShowRewardsAfterPaintingMgr> {
public:
  void AddShowRewardAfterFinishingPainting(ShowRewardItem::RewardItemType type, int num);
  void Check2Show();

private:
  std::map<ShowRewardItem::RewardItemType, int> m_rewards;  // rewards that haven't been shown yet
};

}  // namespace vessa
