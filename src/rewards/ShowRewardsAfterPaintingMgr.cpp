#include "rewards/ShowRewardsAfterPaintingMgr.h"

#include <algorithm>
#include <utility>

#include "app/PopUITaskMananger.h"
#include "rewards/ShowRewardsAfterPaintingWindow.h"

namespace vessa {

void ShowRewardsAfterPaintingMgr::AddShowRewardAfterFinishingPainting(ShowRewardItem::RewardItemType type,
                                                                      int num)
{
  m_rewards[type] += std::max(num, 0);
}

// Shows the collected rewards now, or after the pop-ups that are queued before them. Rewards that are added
// until the window opens are shown, too.
void ShowRewardsAfterPaintingMgr::Check2Show()
{
  PopUITaskMananger& queues = *PopUITaskMananger::Instance();
  if (m_rewards.empty() || queues.IsExistWindow(ShowRewardsAfterPaintingWindow::className))
    return;
  const auto show = [this] { return ShowRewardsAfterPaintingWindow::ShowView(std::exchange(m_rewards, {})); };
  if (PopWindowScene scene{}; queues.GetActiveScene(scene))
    queues.AddWindow<ShowRewardsAfterPaintingWindow>(
        scene, [] { return true; }, show, PopUpKind::Answer);
  else
    show();
}

}  // namespace vessa
