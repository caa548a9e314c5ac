#include "rewards/ShowRewardsAfterPaintingMgr.h"

#include <algorithm>

#include "rewards/ShowRewardsAfterPaintingWindow.h"

namespace vessa {

void ShowRewardsAfterPaintingMgr::AddShowRewardAfterFinishingPainting(ShowRewardItem::RewardItemType type,
                                                                      int num)
{
  const auto known = std::ranges::find(m_curShowRewardList, type, &ShowRewardItem::RewardData::Type);
  if (known == m_curShowRewardList.end())
    m_curShowRewardList.push_back({type, num});
  else
    known->Num += std::max(num, 0);
}

// As long as others wait to be shown, these wait too.
void ShowRewardsAfterPaintingMgr::Check2Show()
{
  if (!m_curShowRewardList.empty() && ShowRewardsAfterPaintingWindow::CheckToShowView(m_curShowRewardList))
    m_curShowRewardList.clear();
}

}  // namespace vessa
