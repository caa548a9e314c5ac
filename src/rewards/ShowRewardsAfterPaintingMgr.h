#pragma once

#include <memory>
#include <vector>

#include "framework/Singleton.h"
#include "rewards/ShowRewardItem.h"

namespace vessa {

// Collects the rewards that the player has earned for running events while painting. They are already paid,
// and are shown when the player is back in the main window.
class ShowRewardsAfterPaintingMgr : public Singleton<ShowRewardsAfterPaintingMgr> {
public:
  void AddShowRewardAfterFinishingPainting(ShowRewardItem::RewardItemType type, int num);
  void Check2Show();
  // Returns how many rewards of this type are paid but haven't arrived at their entrance on the screen yet.
  int CountOnTheWay(ShowRewardItem::RewardItemType type) const;

private:
  // Each type occurs at most once. A reward counts as on the way until it arrives, at the latest until the
  // last copy of the list is destroyed.
  using Rewards = std::vector<ShowRewardItem::RewardData>;
  std::shared_ptr<Rewards> m_next;
  std::weak_ptr<Rewards> m_flying;
};

}  // namespace vessa
