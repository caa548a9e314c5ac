#pragma once

#include <memory>
#include <string>

#include "engine/Component.h"

namespace engine {

// Key-framed changes of objects below one object, read from assets/animations.
class AnimationClip {
public:
  static std::shared_ptr<AnimationClip> Load(const std::string& name);
  virtual ~AnimationClip() = default;
  virtual float GetLength() const = 0;
  virtual void Apply(SceneObject& root, float time) const = 0;
};

// Plays one of several named clips on its object and below.
class StatePlayer : public Component {
public:
  void OnCreated() override;
  void OnFrame() override;

  // From a share of its length on. False: there is no such state.
  bool Play(const std::string& state, float from = 0);
  void Stop(bool atEnd = false);  // shows the first or the last frame
  void SetSpeed(float speed) { m_speed = speed; }
  bool IsPlaying() const { return m_playing; }
  const std::string& GetState() const { return m_state; }
  float GetLength(const std::string& state) const;

  Event<std::string> onComplete;

private:
  std::string m_clips;  // the folder of its clips
  std::string m_state;  // played from the start, if any
  bool m_loops = false;
  bool m_realTime = false;
  float m_speed = 1;
  float m_time = 0;
  bool m_playing = false;
  std::shared_ptr<AnimationClip> m_clip;

  REFLECT_FIELDS(StatePlayer, m_clips, m_state, m_loops, m_realTime, m_speed)
};

}  // namespace engine
