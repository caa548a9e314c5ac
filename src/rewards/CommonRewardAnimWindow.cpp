#include "rewards/CommonRewardAnimWindow.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "engine/scene/Group.h"
#include "framework/tools/BezierLine.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/windows/UIManager.h"

namespace vessa {

CommonRewardAnimWindow* CommonRewardAnimWindow::ShowView(std::vector<RewardItemData> rewards,
                                                         std::function<void()> onComplete)
{
  CommonRewardAnimWindow* const window = UIManager::Instance()->ShowWindow<CommonRewardAnimWindow>();
  if (!window)
    return nullptr;
  if (onComplete)
    window->m_onComplete.push_back(std::move(onComplete));
  window->Join(std::move(rewards));
  return window;
}

void CommonRewardAnimWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.allowBecomeTopWindow = false;
}

void CommonRewardAnimWindow::OnInit()
{
  m_topPanel->SetPosition(m_topPanel->GetPosition() - Vec2(0, GameUtil::GetNotchHeight()));
}

void CommonRewardAnimWindow::OnBeforeShow(UIWindowContextData*)
{
  m_held.emplace();
}

AniPropInofComp* CommonRewardAnimWindow::GetCounter(PropType type) const
{
  switch (type) {
    case PropType::Hint:
      return m_hint.Get();
    case PropType::VideoToken:
      return m_token.Get();
    case PropType::Bucket:
      return m_bucket.Get();
    case PropType::Npk:
      return m_npk.Get();
    case PropType::Pic:
      break;
  }
  return nullptr;
}

void CommonRewardAnimWindow::Join(std::vector<RewardItemData> rewards)
{
  std::erase_if(rewards, [this](auto& reward) { return !GetCounter(reward.ItemType); });
  std::ranges::stable_sort(rewards, {}, &RewardItemData::ItemType);
  for (const RewardItemData& reward : rewards)
    ShowCounter(reward.ItemType, rewards);
  float at = 0;
  for (const RewardItemData& reward : rewards) {
    Fly(reward, at);
    at += reward.NeedPlayBornAnim ? 1.2f : 0.2f;
  }
  const float rest = m_closing.IsActive() ? m_closing.GetDuration() - m_closing.GetTime() : 0;
  m_closing.Kill();
  m_closing = Tween().AppendInterval(std::max(rest, at + 1.5f)).AppendCall([this] { Hide(); });
}

// Shows the counter with the player's number before the first of these rewards.
void CommonRewardAnimWindow::ShowCounter(PropType type, const std::vector<RewardItemData>& rewards)
{
  if (m_counts.contains(type))
    return;
  const RewardItemData& first = *std::ranges::find(rewards, type, &RewardItemData::ItemType);
  int before = first.ItemFinalNum.value_or(DataHelper::GetPropCount(type));
  for (const RewardItemData& reward : rewards) {
    const bool isIncluded = reward.ItemType == type && (&reward == &first || !first.ItemFinalNum);
    before -= isIncluded ? reward.ItemGetNum : 0;
  }
  m_counts[type] = before;
  GetCounter(type)->Appear(std::to_string(before));
}

void CommonRewardAnimWindow::Fly(const RewardItemData& reward, float at)
{
  SceneObject* const picture = &MakePicture(reward);
  Group* const group = &picture->GetOrAdd<Group>();
  const Vec3 from = reward.ShowObjInitPos.value_or(m_rewardItemInitPos->GetWorldPosition());
  picture->SetWorldPosition(from);
  picture->SetScale(reward.NeedPlayBornAnim ? 0.7f : 1);
  group->SetAlpha(reward.NeedPlayBornAnim ? 0 : 1);

  Sequence flight = m_flights.AddSequence(Tween());
  if (reward.NeedPlayBornAnim) {
    constexpr float time = 0.41f;
    flight.Insert(at, engine::ScaleTo(*picture, 1, time)).Insert(at, FadeTo(*group, 1, time));
    at += 0.65f;
  }
  const auto move = [=, counter = GetCounter(reward.ItemType)](float share) {
    const Vec3 to = counter->GetIcon().GetWorldPosition(), up(0, GameUtil::GetScreenSize().y * 0.2f);
    picture->SetWorldPosition(BezierLine::CalcBezierPoint(from, (from + to) * 0.5f + up, to, share));
  };
  flight.InsertCall(at, [] { GameSoundHelp::PlaySound2D("UI_Booster_Hint_Fly"); });
  flight.Insert(at, NumberTo(0, 1, 1, move).With(Ease::InSine));
  flight.Insert(at + 0.5f, engine::ScaleTo(*picture, 0.5f, 0.5f));
  flight.OnComplete([=, this] {
    picture->SetActive(false);
    Land(reward);
  });
}

SceneObject& CommonRewardAnimWindow::MakePicture(const RewardItemData& reward)
{
  if (!reward.ShowObj)
    return GetCounter(reward.ItemType)->PopCoinIcon(*m_rewardItemRoot);
  SceneObject& copy = *m_copies.emplace_back(&reward.ShowObj->CopyTo(*m_rewardItemRoot));
  copy.SetActive(true);
  return copy;
}

void CommonRewardAnimWindow::Land(const RewardItemData& reward)
{
  int& count = m_counts[reward.ItemType];
  count = reward.ItemFinalNum.value_or(count + reward.ItemGetNum);
  GetCounter(reward.ItemType)->SetCountText(std::to_string(count));
  GetCounter(reward.ItemType)->Hit();
  DataHelper::AddPropCount_Show(reward.ItemType, reward.ItemGetNum);
}

void CommonRewardAnimWindow::OnBeforeHide(UIWindowContextData*)
{
  m_closing.Kill();
  m_flights.Clear();
  for (const auto& picture : m_rewardItemRoot->GetChildren())
    picture->SetActive(false);
  for (const Ref<SceneObject>& copy : std::exchange(m_copies, {}))
    copy->Destroy();
  for (const auto& [type, count] : std::exchange(m_counts, {}))
    GetCounter(type)->GetObject().SetActive(false);
  for (const std::function<void()>& onComplete : std::exchange(m_onComplete, {}))
    onComplete();
}

void CommonRewardAnimWindow::OnAfterHide(UIWindowContextData*)
{
  m_held.reset();
}

}  // namespace vessa
