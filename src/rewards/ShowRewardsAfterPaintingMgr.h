#pragma once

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

private:
  std::vector<ShowRewardItem::RewardData> m_curShowRewardList;  // one of each kind at most
};

}  // namespace vessa
