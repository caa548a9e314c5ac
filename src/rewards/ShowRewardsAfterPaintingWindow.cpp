#include "rewards/ShowRewardsAfterPaintingWindow.h"

#include <algorithm>

#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "engine/Templates.h"
#include "ui/UIManager.h"

namespace vessa {

bool ShowRewardsAfterPaintingWindow::CheckToShowView(const Rewards& rewards)
{
  PopUITaskMananger& queues = *PopUITaskMananger::Instance();
  if (queues.IsExistWindow(className))
    return false;
  if (PopWindowScene scene{}; queues.GetActiveScene(scene))
    queues.AddWindow<ShowRewardsAfterPaintingWindow>(
        scene, [] { return true; }, [rewards] { return ShowView(rewards); }, 10);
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
  Rewards rewards;
  if (const Rewards* const data = showData ? showData->GetData<Rewards>() : nullptr)
    rewards = *data;
  std::ranges::sort(rewards, {}, &ShowRewardItem::RewardData::Type);
  for (const ShowRewardItem::RewardData& reward : rewards)
    Templates::Make("ui/ShowRewardItem", *m_content)->Get<ShowRewardItem>()->SetData(reward);
}

void ShowRewardsAfterPaintingWindow::OnAfterShow(UIWindowContextData*)
{
  float delay = 0.3f;
  const auto items = m_content->GetAllBelow<ShowRewardItem>();
  m_flyingCount = int(items.size());
  for (ShowRewardItem* const item : items) {
    item->PlayAnim(delay, m_canFly, [this] { OnItemEnd(); });
    delay += 0.2f;
  }
  if (items.empty())
    Hide();
}

void ShowRewardsAfterPaintingWindow::OnItemEnd()
{
  if (--m_flyingCount == 0)
    Hide();
}

void ShowRewardsAfterPaintingWindow::OnAfterHide(UIWindowContextData*)
{
  for (const auto& item : m_content->GetChildren())
    item->Destroy();
}

}  // namespace vessa
