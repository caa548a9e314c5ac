#include "rewards/ShowRewardsAfterPaintingMgr.h"

#include <algorithm>

#include "rewards/ShowRewardsAfterPaintingWindow.h"

namespace vessa {

void ShowRewardsAfterPaintingMgr::AddShowRewardAfterFinishingPainting(ShowRewardItem::RewardItemType type,
                                                                      int num)
{
  if (!m_next)
    m_next = std::make_shared<Rewards>();
  const auto known = std::ranges::find(*m_next, type, &ShowRewardItem::RewardData::Type);
  if (known == m_next->end())
    m_next->push_back({type, num});
  else
    known->Num += std::max(num, 0);
}

// Shows the collected rewards. If earlier ones are still queued, the new ones wait until the next call.
void ShowRewardsAfterPaintingMgr::Check2Show()
{
  if (!m_next)
    return;
  const bool isShown = ShowRewardsAfterPaintingWindow::CheckToShowView(m_next);
  if (!isShown)
    return;
  m_flying = m_next;
  m_next = nullptr;
}

int ShowRewardsAfterPaintingMgr::CountOnTheWay(ShowRewardItem::RewardItemType type) const
{
  int count = 0;
  for (const std::shared_ptr<Rewards>& rewards : {m_next, m_flying.lock()}) {
    for (const ShowRewardItem::RewardData& reward : rewards ? *rewards : Rewards())
      count += reward.Type == type ? reward.Num : 0;
  }
  return count;
}

}  // namespace vessa
