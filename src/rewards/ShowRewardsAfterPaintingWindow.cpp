#include "rewards/ShowRewardsAfterPaintingWindow.h"

#include "app/GameMainWindow.h"
#include "engine/scene/Templates.h"
#include "framework/events/Screens.h"
#include "ui/windows/UIManager.h"

namespace vessa {

ShowRewardsAfterPaintingWindow* ShowRewardsAfterPaintingWindow::ShowView(Rewards rewards)
{
  return UIManager::Instance()->ShowWindow<ShowRewardsAfterPaintingWindow>(
      std::make_shared<UIWindowContextData>("", std::move(rewards)));
}

void ShowRewardsAfterPaintingWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void ShowRewardsAfterPaintingWindow::OnBeforeShow(UIWindowContextData* showData)
{
  m_canFly = dynamic_cast<GameMainWindow*>(UIManager::Instance()->GetCurrentTopWindow()) != nullptr;
  const Rewards* const rewards = OpenedWith<Rewards>(showData);
  for (const auto& [type, num] : rewards ? *rewards : Rewards())
    Templates::Make("ui/ShowRewardItem", *m_content)->Get<ShowRewardItem>()->SetData({type, num});
}

void ShowRewardsAfterPaintingWindow::OnAfterShow(UIWindowContextData*)
{
  SubscribeWhileShown(UIBridge::onClickBottomMenue, &ShowRewardsAfterPaintingWindow::OnTabChanged);
  SubscribeWhileShown(UIBridge::onTopWindowChanged, &ShowRewardsAfterPaintingWindow::OnTopWindowChanged);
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

void ShowRewardsAfterPaintingWindow::OnTopWindowChanged()
{
  if (UIManager::Instance()->GetCurrentTopWindow() != this)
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
