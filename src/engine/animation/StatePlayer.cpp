/*
 * Loads the clip of a state by its name, binds it to the object and advances it in each frame
 * while it plays.
 */
#include "engine/animation/StatePlayer.h"

#include "engine/base/Clock.h"

namespace engine {

void StatePlayer::OnCreated()
{
  if (!m_state.empty() && !m_playing)
    Play(m_state);
}

bool StatePlayer::Play(const std::string& state, float from)
{
  const auto clip = AnimationClip::Load(m_clips + "/" + state);
  if (!clip)
    return false;
  m_state = state;
  m_run = ClipRun(clip, GetObject());
  // With from = 0.5, a clip of 2 seconds begins at 1 second.
  m_run.Show(from * clip->length);
  m_playing = true;
  return true;
}

void StatePlayer::Stop(bool atEnd)
{
  m_playing = false;
  m_run.Show(atEnd ? m_run.GetLength() : 0);
}

float StatePlayer::GetLength(const std::string& state) const
{
  const auto clip = AnimationClip::Load(m_clips + "/" + state);
  return clip ? clip->length : 0;
}

void StatePlayer::OnFrame()
{
  if (!m_playing || m_speed == 0)
    return;
  const float seconds = m_realTime ? Clock::RealFrameTime() : Clock::FrameTime();
  if (!m_run.Advance(seconds * m_speed, m_loops))
    return;
  // Set before the listeners run, so that a listener can call Play() without its new clip being
  // stopped here.
  m_playing = m_loops;
  onComplete.Raise(m_state);
}

}  // namespace engine
