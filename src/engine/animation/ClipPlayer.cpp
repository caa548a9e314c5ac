#include "engine/animation/ClipPlayer.h"

#include "engine/base/Clock.h"

namespace engine {

void ClipPlayer::OnCreated()
{
  m_run = ClipRun(AnimationClip::Load(m_clip), GetObject());
  if (m_playsAtStart)
    Play();
}

void ClipPlayer::Play()
{
  if (!std::exchange(m_paused, false))
    m_run.Show(0);
  m_playing = m_run.GetLength() > 0;
}

void ClipPlayer::Stop()
{
  m_playing = m_paused = false;
  m_run.Show(0);
}

void ClipPlayer::Pause()
{
  m_paused = std::exchange(m_playing, false);
}

void ClipPlayer::OnFrame()
{
  if (!m_playing || !m_run.Advance(Clock::FrameTime(), m_loops))
    return;
  m_playing = m_loops;
  onComplete.Raise();
}

}  // namespace engine
