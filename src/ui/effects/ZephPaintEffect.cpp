#include "ui/effects/ZephPaintEffect.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace vessa {

void ZephPaintEffect::ShowBurst(bool hasArrived)
{
  m_beforeDisplayUIObj->SetActive(!hasArrived);
  m_afterDisplayEffectObj->SetActive(hasArrived);
  m_burstTime = hasArrived ? 0 : -1;
}

void ZephPaintEffect::StartAnimation(Ref<const Tracked> owner, Vec3 position, Vec3 targetPos,
                                     float durationTime, std::function<void()> onFinished)
{
  m_finishedAction.Set(std::move(owner), std::move(onFinished));
  ShowBurst(false);
  GetObject().SetWorldPosition(position);
  m_onAnimation = true;
  m_flight.Kill();
  m_flight = Tween().Append(MoveWorldTo(GetObject(), targetPos, durationTime)).OnComplete([this] {
    ShowBurst(true);
  });
}

void ZephPaintEffect::OnLateFrame()
{
  if (!m_onAnimation || m_burstTime < 0)
    return;
  m_burstTime += Clock::FrameTime();
  const bool isOver = std::ranges::none_of(m_ps, [this](const Ref<Particles>& particles) {
    return particles && particles->IsAlive() &&
           (!particles->IsLooping() || m_burstTime < particles->GetDuration());
  });
  if (!isOver)
    return;
  m_onAnimation = false;
  m_afterDisplayEffectObj->SetActive(false);
  m_finishedAction.CallOnce();
}

}  // namespace vessa
