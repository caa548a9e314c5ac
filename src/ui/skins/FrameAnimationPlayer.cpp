/*
 * Steps through a list of sprites by a timer. Start() sets direction and counters and shows the
 * first sprite; then OnFrame() calls Step() whenever the interval has passed. At either end of the
 * list, PassEnd() lets FinishRound() count and decide whether another pass follows.
 */
#include "ui/skins/FrameAnimationPlayer.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

void FrameAnimationPlayer::Play(int count)
{
  Start(count, false);
}

void FrameAnimationPlayer::PlayInverse(int count)
{
  Start(count, true);
}

void FrameAnimationPlayer::Start(int count, bool isInverse)
{
  if (m_imgFrames.empty())
    return Log::Error("imgFrames is null or 0");
  if (m_isPlaying)
    return;
  m_isPlaying = true;
  m_isInverse = m_isInverseStart = isInverse;
  m_playCount = m_loopType == LoopType::Once ? 1 : count;
  m_finishCount = 0;
  m_timer = 0;
  m_frame = isInverse ? int(m_imgFrames.size()) - 1 : 0;
  ShowFrame();
}

void FrameAnimationPlayer::ShowFrame()
{
  if (Image* const image = GetObject().Get<Image>())
    image->SetSprite(m_imgFrames[m_frame]);
  playFrameHandler.Raise(m_frame);
}

void FrameAnimationPlayer::OnFrame()
{
  if (!m_isPlaying)
    return;
  m_timer += Clock::FrameTime();
  if (m_timer < m_interval)
    return;
  // Time beyond the interval is dropped: with an interval of 0.1 s, a game frame of 0.25 s still
  // advances by one sprite.
  m_timer = 0;
  Step();
}

void FrameAnimationPlayer::Step()
{
  const int next = m_frame + (m_isInverse ? -1 : 1);
  if (next < 0 || next >= int(m_imgFrames.size()))
    return PassEnd();
  m_frame = next;
  ShowFrame();
}

void FrameAnimationPlayer::PassEnd()
{
  const int last = int(m_imgFrames.size()) - 1;
  if (m_loopType != LoopType::CircularLoop) {
    if (!FinishRound(true))
      return;
    m_frame = m_isInverse ? last : 0;
  } else {
    m_isInverse = !m_isInverse;
    // A round is complete when the animation is back at its start.
    if (!FinishRound(m_isInverse == m_isInverseStart))
      return;
    // The sprite at the turn isn't shown twice: of four sprites, 3 is followed by 2. The clamp
    // keeps a single sprite at index 0.
    m_frame = std::clamp(m_frame + (m_isInverse ? -1 : 1), 0, last);
  }
  ShowFrame();
}

// Called at each end of the sprite series. "counts" tells whether that completes a round. Returns false if
// the animation has stopped.
bool FrameAnimationPlayer::FinishRound(bool counts)
{
  m_finishCount += counts;
  // A count of 0 never ends the animation here.
  if (m_playCount > 0 && m_finishCount >= m_playCount) {
    End();
    return false;
  }
  m_interval = m_newInterval;
  finishOncePlayHandler.Raise(m_finishCount);
  // The handler may have stopped the animation, so the flag is read again.
  return m_isPlaying;
}

void FrameAnimationPlayer::End()
{
  // Cleared before the handler is raised, so the handler can call Play() again. The last sprite
  // stays visible, as m_frame is reset without ShowFrame().
  m_isPlaying = false;
  m_frame = 0;
  m_interval = m_newInterval;
  finishPlayHandler.Raise();
}

void FrameAnimationPlayer::Stop(bool invokeFinishHandler)
{
  const bool wasPlaying = std::exchange(m_isPlaying, false);
  if (wasPlaying && invokeFinishHandler)
    finishPlayHandler.Raise();
}

void FrameAnimationPlayer::StopAndReset()
{
  m_isPlaying = false;
  m_frame = 0;
  if (!m_imgFrames.empty())
    ShowFrame();
}

void FrameAnimationPlayer::SetInterval(float seconds)
{
  if (seconds < 0)
    return;
  m_newInterval = seconds;
  if (!m_isPlaying)
    m_interval = seconds;
}

int FrameAnimationPlayer::GetSinglePlayFrameCount() const
{
  return int(m_imgFrames.size()) * (m_loopType == LoopType::CircularLoop ? 2 : 1);
}

}  // namespace vessa
