#include "rewards/GetRewardWindow.h"

#include "engine/scene/Templates.h"
#include "rewards/Gifts.h"
#include "rewards/RewardAniWindow.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/UIManager.h"

namespace vessa {

GetRewardWindow* GetRewardWindow::ShowView(OpenData data)
{
  return UIManager::Instance()->ShowWindow<GetRewardWindow>(
      std::make_shared<UIWindowContextData>("", std::move(data)));
}

void GetRewardWindow::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void GetRewardWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_data = data ? *data : OpenData();
  m_isTaken = false;
  m_held.emplace();
  m_title->SetText(m_data.title.empty() ? "A present for you" : m_data.title);
  ShowGift(*m_giftRoot, m_data.gift.empty() ? "Gift1" : m_data.gift);
  GameSoundHelp::PlaySound2D(m_data.sound);
  for (int i = 0; i < int(m_data.rewards.size()); ++i)
    ShowReward(m_data.rewards[i], i);
}

// Lets a reward rise out of the gift to its place in the row.
void GetRewardWindow::ShowReward(const RewardItem::RewardData& data, int index)
{
  RewardItem& item = *Templates::Make("ui/RewardItem", *m_goReward)->Get<RewardItem>();
  item.Refresh(data);
  SceneObject& fly = *item.GetObject().Find("fly");
  const float aside = (float(m_data.rewards.size() - 1) / 2 - float(index)) * 240;
  fly.SetPosition({aside, -440});
  fly.SetScale(0.3f);
  const float at = 0.6f + 0.1f * float(index);
  Tween()
      .Insert(at, engine::MoveTo(fly, {0, 28}, 0.45f).With(Ease::OutCubic))
      .Insert(at, engine::ScaleTo(fly, 1.06f, 0.45f).With(Ease::OutCubic))
      .Insert(at + 0.45f, engine::MoveTo(fly, {}, 0.25f).With(Ease::InOutSine))
      .Insert(at + 0.45f, engine::ScaleTo(fly, 1, 0.25f).With(Ease::InOutSine));
}

SceneObject* GetRewardWindow::GetStartRect(PropType type)
{
  for (const RewardItem* const item : m_goReward->GetAllBelow<RewardItem>()) {
    if (item->GetData().ItemType == type)
      return &item->GetIcon();
  }
  return nullptr;
}

void GetRewardWindow::OnStartAni(PropType)
{
  m_goReward->SetActive(false);
}

void GetRewardWindow::Take()
{
  if (IsLock() || m_isTaken)
    return;
  m_isTaken = true;
  if (m_data.onTake)
    m_data.onTake();
  if (!RewardAniWindow::HasWork())
    return Hide();
  RewardAniWindow::ShowView();
  m_closing = Tween().AppendInterval(1.5f).AppendCall([this] { Hide(); });
}

void GetRewardWindow::OnBeforeHide(UIWindowContextData*)
{
  m_closing.Kill();
  if (const std::function<void()> onEnd = std::exchange(m_data, {}).onEnd)
    onEnd();
}

void GetRewardWindow::OnAfterHide(UIWindowContextData*)
{
  for (SceneObject* const root : {m_giftRoot.Get(), m_goReward.Get()}) {
    for (const auto& child : root->GetChildren())
      child->Destroy();
  }
  m_goReward->SetActive(true);
  m_held.reset();
}

}  // namespace vessa
