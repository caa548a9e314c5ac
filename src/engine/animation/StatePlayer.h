#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one of several named clips on its object and below.
class StatePlayer : public Component {
public:
  void OnCreated() override;
  void OnFrame() override;

  // From a share of its length on. False: there is no such state.
  bool Play(const std::string& state, float from = 0);
  void Stop(bool atEnd = false);                   // shows the first or the last frame
  void SetSpeed(float speed) { m_speed = speed; }  // 0: it stands still
  void SetLoops(bool loops) { m_loops = loops; }
  bool IsPlaying() const { return m_playing; }
  const std::string& GetState() const { return m_state; }
  float GetLength(const std::string& state) const;

  Event<std::string> onComplete;  // for a loop at the end of each round

private:
  std::string m_clips;  // their folder in assets/animations
  std::string m_state;  // played from the start, if any
  bool m_loops = false;
  bool m_realTime = false;
  float m_speed = 1;
  bool m_playing = false;
  ClipRun m_run;

  REFLECT_FIELDS(StatePlayer, m_clips, m_state, m_loops, m_realTime, m_speed)
};

}  // namespace engine
