#pragma once

#include <memory>
#include <vector>

#include "framework/Singleton.h"
#include "rewards/ShowRewardItem.h"

namespace vessa {

// What a finished picture has earned for the events that run. They have paid it already; it is shown when the
// player is back on the main window.
class ShowRewardsAfterPaintingMgr : public Singleton<ShowRewardsAfterPaintingMgr> {
public:
  void AddShowRewardAfterFinishingPainting(ShowRewardItem::RewardItemType type, int num);
  void Check2Show();
  // What has been paid, but hasn't landed on its entrance yet.
  int CountOnTheWay(ShowRewardItem::RewardItemType type) const;

private:
  // One of each kind at most. They are on their way until the last copy goes, whatever cuts the flight short.
  using Rewards = std::vector<ShowRewardItem::RewardData>;
  std::shared_ptr<Rewards> m_next;
  std::weak_ptr<Rewards> m_flying;
};

}  // namespace vessa
