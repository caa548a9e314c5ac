#pragma once

#include <vector>

#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// CircularLoop plays forwards and then backwards
enum class LoopType : std::int32_t { Once, StraightLoop, CircularLoop };
REFLECT_ENUM(LoopType, Once, StraightLoop, CircularLoop)

// Plays a series of sprites on the Image of its object.
class FrameAnimationPlayer : public Component {
public:
  // Plays the animation "count" times; 0 repeats it until it is stopped. LoopType::Once always plays it once.
  // Does nothing while the animation is playing already.
  void Play(int count = 0);
  void PlayInverse(int count = 0);
  void Stop(bool invokeFinishHandler = false);
  void StopAndReset();

  // Sets the speed; 0 shows a new sprite in each frame of the game. While the animation plays, the new speed
  // applies from the next end of the sprite series on.
  void SetFps(int fps) { SetInterval(fps == 0 ? 0 : 1.0f / float(fps)); }
  void SetInterval(float seconds);
  float GetInterval() const { return m_interval; }
  int GetSinglePlayFrameCount() const;
  float GetSinglePlayTime() const { return m_interval * float(GetSinglePlayFrameCount()); }
  bool isPlaying() const { return m_isPlaying; }

  // Raised at each end of the sprite series except the last, with the number of finished rounds.
  Event<int> finishOncePlayHandler;
  Event<> finishPlayHandler;
  Event<int> playFrameHandler;

  void OnCreated() override { SetFps(m_Fps); }
  void OnFrame() override;

private:
  void Start(int count, bool isInverse);
  void ShowFrame();
  void Step();
  void PassEnd();
  bool FinishRound(bool counts);
  void End();

  int m_Fps = 12;
  LoopType m_loopType = LoopType::Once;
  std::vector<std::shared_ptr<Sprite>> m_imgFrames;

  bool m_isPlaying = false;
  bool m_isInverse = false;
  bool m_isInverseStart = false;
  int m_frame = 0;
  float m_newInterval = 0;
  float m_interval = 0;
  float m_timer = 0;
  int m_playCount = 0;
  int m_finishCount = 0;

  REFLECT_FIELDS(FrameAnimationPlayer, m_Fps, m_loopType, m_imgFrames)
};

}  // namespace vessa
