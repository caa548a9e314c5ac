#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one of several named clips (states) on its object and the child objects.
class StatePlayer : public Component {
public:
  void OnCreated() override;
  void OnFrame() override;

  // Plays the clip of a state, beginning at a share of its length (0 to 1). Returns false if there is no such
  // state.
  bool Play(const std::string& state, float from = 0);
  void Stop(bool atEnd = false);                   // ends the clip and shows its first or last frame
  void SetSpeed(float speed) { m_speed = speed; }  // factor for the speed; 0 pauses the clip
  void SetLoops(bool loops) { m_loops = loops; }
  bool IsPlaying() const { return m_playing; }
  const std::string& GetState() const { return m_state; }
  float GetLength(const std::string& state) const;

  Event<std::string> onComplete;  // raised at the end of a clip, and for a loop at the end of each repetition

private:
  std::string m_clips;  // folder in assets/animations that contains the clips
  std::string m_state;  // name of the present state; a state that is set in a template plays at the start
  bool m_loops = false;
  bool m_realTime = false;
  float m_speed = 1;
  bool m_playing = false;
  ClipRun m_run;

  REFLECT_FIELDS(StatePlayer, m_clips, m_state, m_loops, m_realTime, m_speed)
};

}  // namespace engine
