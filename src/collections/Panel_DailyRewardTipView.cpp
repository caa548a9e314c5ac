#include "collections/Panel_DailyRewardTipView.h"

#include "analytics/ToolEvents.h"
#include "rewards/RewardAniWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;

Panel_DailyRewardTipView* Panel_DailyRewardTipView::ShowView(DailyRewardTipViewType viewType)
{
  return UIManager::Instance()->ShowWindow<Panel_DailyRewardTipView>(
      std::make_shared<UIWindowContextData>("", viewType));
}

void Panel_DailyRewardTipView::OnBeforeShow(UIWindowContextData* showData)
{
  Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::show_window);
  const AddPropInfo prop = DataHelper::GetDailyRewardPropInfo();
  m_reward->Refresh({.ItemType = prop.type, .ItemNum = prop.count});
  m_reward->GetObject().SetActive(true);

  m_held.emplace(true);  // The finish screen opens this window while its picture is still open.
  m_popUpPause.emplace();
  Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::reward);
  const auto* const viewType = OpenedWith<DailyRewardTipViewType>(showData);
  if (viewType && *viewType == DailyRewardTipViewType::paintFinish)
    DataHelper::GatherDailyPicRewardWithPaintOverDay();
  else
    DataHelper::GatherDailyPicReward();
}

SceneObject* Panel_DailyRewardTipView::GetStartRect(PropType type)
{
  return type == m_reward->GetData().ItemType ? &m_reward->GetIcon() : nullptr;
}

void Panel_DailyRewardTipView::OnStartAni(PropType type)
{
  if (type == m_reward->GetData().ItemType)
    m_reward->GetObject().SetActive(false);
}

void Panel_DailyRewardTipView::GoOn()
{
  if (IsLock())
    return;
  if (RewardAniWindow::HasWork())
    RewardAniWindow::ShowView();
  else
    Hide();
}

void Panel_DailyRewardTipView::OnAfterHide(UIWindowContextData*)
{
  m_held.reset();
  m_popUpPause.reset();
}

}  // namespace vessa
