/*
 * Freezes and restarts an object's StatePlayer, and starts synchronised states at a point taken
 * from the game clock.
 */
#include "ui/skins/AnimatorTools.h"

#include <cmath>

#include "engine/base/Clock.h"

namespace vessa {

void CAnimatorCtrl::Play()
{
  if (StatePlayer* const animator = GetAnimator())
    animator->SetSpeed(1);
}

void CAnimatorCtrl::StopAtFirstFrmae()
{
  StatePlayer* const animator = GetAnimator();
  if (!animator || animator->GetState().empty())
    return;
  animator->SetSpeed(0);
  animator->Play(animator->GetState());
}

void AnimatorSyncTool::OnEnabled()
{
  m_animator->SetEnabled(true);
  // The minimum of 0.1 prevents a division by zero. With a length of 2 and a game time of 7, the
  // state starts at 1 / 2 = 0.5.
  const double length = std::max(m_animator->GetLength(m_clip), 0.1f);
  m_animator->Play(m_clip, float(std::fmod(Clock::GameTime(), length) / length));
}

void AnimatorSyncTool::OnDisabled()
{
  if (m_animator)
    m_animator->SetEnabled(false);
}

}  // namespace vessa
