#pragma once

#include "engine/StatePlayer.h"

namespace engine {

// Plays a single clip on its object and below.
class ClipPlayer : public Component {
public:
  void OnCreated() override;
  void OnFrame() override;
  void Play();
  void Stop();
  void Pause();  // stands still until Play, which goes on from there
  bool IsPlaying() const { return m_playing; }

  Event<> onComplete;

private:
  std::string m_clip;  // its name in assets/animations
  bool m_playsAtStart = true;
  bool m_loops = false;
  bool m_playing = false;
  float m_time = 0;
  std::shared_ptr<AnimationClip> m_clipInUse;

  REFLECT_FIELDS(ClipPlayer, m_clip, m_playsAtStart, m_loops)
};

}  // namespace engine
