#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays a single clip on its object and below.
class ClipPlayer : public Component {
public:
  void OnCreated() override;
  void OnFrame() override;
  void Play();   // from the start, or from where it was paused
  void Stop();   // shows the first frame
  void Pause();  // stands still until Play, which goes on from there
  bool IsPlaying() const { return m_playing; }

  Event<> onComplete;  // for a loop at the end of each round

private:
  std::string m_clip;  // its name in assets/animations
  bool m_playsAtStart = true;
  bool m_loops = false;
  bool m_playing = false;
  bool m_paused = false;
  ClipRun m_run;

  REFLECT_FIELDS(ClipPlayer, m_clip, m_playsAtStart, m_loops)
};

}  // namespace engine
