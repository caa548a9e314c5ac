#include "rewards/ShowRewardsAfterPaintingWindow.h"

#include <algorithm>

#include "app/Entrances.h"
#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "engine/scene/Templates.h"
#include "framework/events/Screens.h"
#include "ui/windows/UIManager.h"

namespace vessa {

bool ShowRewardsAfterPaintingWindow::CheckToShowView(const Rewards& rewards)
{
  PopUITaskMananger& queues = *PopUITaskMananger::Instance();
  if (queues.IsExistWindow(className))
    return false;
  if (PopWindowScene scene{}; queues.GetActiveScene(scene))
    queues.AddWindow<ShowRewardsAfterPaintingWindow>(
        scene, [] { return true; }, [rewards] { return ShowView(rewards); }, PopUpKind::Answer);
  else
    ShowView(rewards);
  return true;
}

ShowRewardsAfterPaintingWindow* ShowRewardsAfterPaintingWindow::ShowView(const Rewards& rewards)
{
  return UIManager::Instance()->ShowWindow<ShowRewardsAfterPaintingWindow>(
      std::make_shared<UIWindowContextData>("", rewards));
}

void ShowRewardsAfterPaintingWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void ShowRewardsAfterPaintingWindow::OnBeforeShow(UIWindowContextData* showData)
{
  m_canFly = dynamic_cast<GameMainWindow*>(UIManager::Instance()->GetCurrentTopWindow()) != nullptr;
  const Rewards* const data = OpenedWith<Rewards>(showData);
  m_rewards = data ? *data : std::make_shared<Rewards::element_type>();
  std::ranges::sort(*m_rewards, {}, &ShowRewardItem::RewardData::Type);
  for (const ShowRewardItem::RewardData& reward : *m_rewards)
    Templates::Make("ui/ShowRewardItem", *m_content)->Get<ShowRewardItem>()->SetData(reward);
}

void ShowRewardsAfterPaintingWindow::OnAfterShow(UIWindowContextData*)
{
  SubscribeWhileShown(UIBridge::onClickBottomMenue, &ShowRewardsAfterPaintingWindow::OnTabChanged);
  SubscribeWhileShown(UIBridge::onTopWindowChanged, &ShowRewardsAfterPaintingWindow::OnTopWindowChanged);
  float delay = 0.3f;
  const auto items = m_content->GetAllBelow<ShowRewardItem>();
  m_flyingCount = int(items.size());
  for (std::size_t i = 0; i < items.size(); ++i) {
    items[i]->PlayAnim(delay, m_canFly, [this, type = m_rewards->at(i).Type] { OnItemEnd(type); });
    delay += 0.2f;
  }
  if (items.empty())
    Hide();
}

void ShowRewardsAfterPaintingWindow::OnTopWindowChanged()
{
  if (UIManager::Instance()->GetCurrentTopWindow() != this)
    Hide();
}

void ShowRewardsAfterPaintingWindow::Land(ShowRewardItem::RewardData& reward)
{
  if (std::exchange(reward.Num, 0) > 0)
    Entrances::Refresh();
}

void ShowRewardsAfterPaintingWindow::OnItemEnd(ShowRewardItem::RewardItemType type)
{
  const auto reward = std::ranges::find(*m_rewards, type, &ShowRewardItem::RewardData::Type);
  if (reward == m_rewards->end())
    return;  // The window was closed, so all rewards have already arrived.
  Land(*reward);
  if (--m_flyingCount == 0)
    Hide();
}

void ShowRewardsAfterPaintingWindow::OnAfterHide(UIWindowContextData*)
{
  for (const auto& item : m_content->GetChildren())
    item->Destroy();
  const Rewards rewards = std::exchange(m_rewards, std::make_shared<Rewards::element_type>());
  for (ShowRewardItem::RewardData& reward : *rewards)
    Land(reward);
}

}  // namespace vessa
