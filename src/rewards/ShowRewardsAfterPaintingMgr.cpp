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
  PopWindowScene scene{};
  const bool isQueueActive = queues.GetActiveScene(scene);
  if (m_rewards.empty() || queues.IsExistWindow(scene, ShowRewardsAfterPaintingWindow::className))
    return;
  const auto show = [this] { return ShowRewardsAfterPaintingWindow::ShowView(std::exchange(m_rewards, {})); };
  // If the player leaves this screen first, the rewards can be shown on another one before its queue goes on.
  if (isQueueActive)
    queues.AddWindow<ShowRewardsAfterPaintingWindow>(
        scene, [this] { return !m_rewards.empty(); }, show, PopUpKind::Answer);
  else
    show();
}

}  // namespace vessa
