#pragma once

#include <vector>

#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

enum class LoopType : std::int32_t { Once, StraightLoop, CircularLoop };  // circular: there and back
REFLECT_ENUM(LoopType, Once, StraightLoop, CircularLoop)

// Shows sprites one after the other on the image beside it.
class FrameAnimationPlayer : public Component {
public:
  // How often it goes through; 0: until it is stopped. Nothing happens while it plays.
  void Play(int count = 0);
  void PlayInverse(int count = 0);
  void Stop(bool invokeFinishHandler = false);
  void StopAndReset();

  // While it plays, a new speed counts from the next round on.
  void SetFps(int fps) { SetInterval(fps == 0 ? 0 : 1.0f / float(fps)); }  // 0: as fast as the game
  void SetInterval(float seconds);
  float GetInterval() const { return m_interval; }
  int GetSinglePlayFrameCount() const;
  float GetSinglePlayTime() const { return m_interval * float(GetSinglePlayFrameCount()); }
  bool isPlaying() const { return m_isPlaying; }

  Event<int> finishOncePlayHandler;  // with the rounds so far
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
