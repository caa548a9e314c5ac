#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one animation clip on its object and the child objects.
class ClipPlayer : public Component {
public:
  void OnCreated() override;
  void OnFrame() override;
  void Play();   // starts the clip at its beginning, or continues it after Pause()
  void Stop();   // ends the clip and shows its first frame
  void Pause();  // stops the clip until Play() continues it from the same frame
  bool IsPlaying() const { return m_playing; }

  Event<> onComplete;  // raised at the end of the clip, and for a loop at the end of each repetition

private:
  std::string m_clip;  // name of the clip's file in assets/animations
  bool m_playsAtStart = true;
  bool m_loops = false;
  bool m_playing = false;
  bool m_paused = false;
  ClipRun m_run;

  REFLECT_FIELDS(ClipPlayer, m_clip, m_playsAtStart, m_loops)
};

}  // namespace engine
