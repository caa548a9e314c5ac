#include "rewards/RewardPreviewWindow.h"

#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RewardPreviewWindow::ShowView(OpenData data)
{
  UIManager::Instance()->ShowWindow<RewardPreviewWindow>(
      std::make_shared<UIWindowContextData>("", std::move(data)));
}

void RewardPreviewWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const given = OpenedWith<OpenData>(showData);
  const OpenData data = given ? *given : OpenData();
  m_title->SetText(data.title);
  m_goReward->DestroyChildren();
  for (const RewardItem::RewardData& reward : data.rewards)
    Templates::Make("ui/PromisedReward", *m_goReward)->Get<RewardItem>()->Refresh(reward);
}

void RewardPreviewWindow::Leave()
{
  if (!IsLock())
    Hide();
}

}  // namespace vessa
