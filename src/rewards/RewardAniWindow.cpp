#include "rewards/RewardAniWindow.h"

#include <algorithm>
#include <vector>

#include "data/DataHelper.h"
#include "engine/scene/Group.h"
#include "framework/events/Data.h"
#include "framework/events/Rewards.h"
#include "rewards/IPropStartWindow.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/UITools.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// types of props in the order in which they start to fly
static constexpr PropType kinds[] = {PropType::Bucket, PropType::VideoToken, PropType::Hint};

static int CountWaiting(PropType type)
{
  return DataHelper::GetPropCount(type) - DataHelper::GetPropCount_Show(type);
}

bool RewardAniWindow::HasWork()
{
  return std::ranges::any_of(kinds, [](PropType type) { return CountWaiting(type) > 0; });
}

RewardAniWindow* RewardAniWindow::ShowView()
{
  return UIManager::Instance()->ShowWindow<RewardAniWindow>();
}

void RewardAniWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Top;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
  property.allowBecomeTopWindow = false;
}

AniPropInofComp& RewardAniWindow::GetCounter(PropType type) const
{
  return type == PropType::Hint ? *m_hint : type == PropType::VideoToken ? *m_token : *m_bucket;
}

void RewardAniWindow::ShowCounts()
{
  for (const PropType type : kinds)
    GetCounter(type).SetCountText(UITools::CountText(DataHelper::GetPropCount_Show(type)));
}

void RewardAniWindow::OnBeforeShow(UIWindowContextData*)
{
  m_held.emplace();
  SubscribeWhileShown(GameResponse::Data::onShowProxyChanged, &RewardAniWindow::ShowCounts);
  ShowCounts();
}

void RewardAniWindow::OnAfterShow(UIWindowContextData*)
{
  NextFrame([this] { FlyIn(); });
}

// One flying icon. Positions and sizes are in world coordinates.
struct RewardAniWindow::Flight {
  PropType type;
  int count;
  Vec3 from;
  float fromSize;
};

static float GetWorldWidth(const SceneObject& object)
{
  const auto corners = object.GetWorldCorners();
  return (corners[2] - corners[1]).Length();
}

// Lets all hints, tokens and buckets fly that the counters don't include yet. At the end it runs again for
// those that were added during the flight, and closes the window if there are none.
void RewardAniWindow::FlyIn()
{
  IPropStartWindow* const start = FindPropStartWindow();
  std::vector<Flight> flights;
  for (const PropType type : kinds) {
    const int count = CountWaiting(type);
    if (count <= 0)
      continue;
    const SceneObject* icon = start ? start->GetStartRect(type) : nullptr;
    if (icon)
      m_start = dynamic_cast<BaseWindow*>(start);
    else
      icon = m_rect_spawn.Get();
    flights.push_back({type, count, icon->GetWorldPosition(), GetWorldWidth(*icon)});
  }
  if (flights.empty())
    return Hide();

  m_flights = Tween();
  float at = 0;
  for (const Flight& flight : flights) {
    if (start)
      start->OnStartAni(flight.type);
    AddFlight(flight, at);
    at += 0.16f;
  }
  const float end = m_duration + 0.3f * float(flights.size());
  m_flights.AppendInterval(end - m_flights.GetDuration()).OnComplete([this] { FlyIn(); });
}

void RewardAniWindow::AddFlight(const Flight& flight, float at)
{
  AniPropInofComp* const counter = &GetCounter(flight.type);
  SceneObject* const icon = &counter->PopCoinIcon(*m_items);
  icon->SetScale(1);
  const float ownSize = GetWorldWidth(*icon), toSize = GetWorldWidth(counter->GetIcon());
  const Vec3 way = counter->GetIcon().GetWorldPosition() - flight.from;
  const auto move = [=, this](float share) {
    icon->SetWorldPosition(flight.from +
                           Vec3(way.x * m_curve_posX.At(share), way.y * m_curve_posY.At(share)));
    const float size = std::lerp(flight.fromSize, toSize, share * share);
    icon->SetScale(size * m_curve_scale.At(share) / ownSize);
    icon->Get<Group>()->SetAlpha(m_curve_alpha.At(share));
  };
  move(0);  // shows the icon at its start position until its flight begins
  m_flights.Insert(at, NumberTo(0, 1, m_duration, move).With(Ease::Linear));
  m_flights.InsertCall(at + m_duration - 0.1f, [=] {
    counter->Hit();
    DataHelper::AddPropCount_Show(flight.type, flight.count);
  });
  m_flights.InsertCall(at + m_duration, [=] { icon->SetActive(false); });
  GameSoundHelp::PlaySound2D("UI_Booster_Hint_Fly");
}

void RewardAniWindow::OnBeforeHide(UIWindowContextData*)
{
  m_flights.Kill();
  for (const auto& icon : m_items->GetChildren())
    icon->SetActive(false);
  if (auto* const start = dynamic_cast<IPropStartWindow*>(std::exchange(m_start, nullptr).Get()))
    start->OnFinishAni();
}

void RewardAniWindow::OnAfterHide(UIWindowContextData*)
{
  m_held.reset();
  UIBridge::onRewardAniWindowClose.Raise({});
}

}  // namespace vessa
