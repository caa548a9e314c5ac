#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Plays one animation in the scene of an animated picture, on this object and its children.
class APAnimPlayer : public Component {
public:
  virtual void Play() = 0;
  virtual void Stop() = 0;
};

// Shows objects that animate by themselves while they are active.
class APAnimPlayer_Active : public APAnimPlayer {
public:
  void Play() override;
  void Stop() override;

  REFLECT_FIELDS(APAnimPlayer_Active)
};

// Plays an animation clip of its object's StatePlayer.
class APAnimPlayer_Animation : public APAnimPlayer {
public:
  std::string animName;

  void Play() override;
  void Stop() override;

  REFLECT_FIELDS(APAnimPlayer_Animation, animName)
};

// Changes the state of its object's StatePlayer when the animation is played or stopped.
class APAnimPlayer_Animator : public APAnimPlayer {
public:
  std::string playStateName, stopStateName;  // empty: Play() or Stop() doesn't change the state
  std::string nextStateName;  // state that follows the first round of playStateName; empty: none

  void OnCreated() override;
  void Play() override;
  void Stop() override;

private:
  void OnComplete(const std::string& state);

  REFLECT_FIELDS(APAnimPlayer_Animator, playStateName, stopStateName, nextStateName)
};

// Sets the shader property "_APTime" to the seconds since Play().
class APAnimPlayer_Material : public APAnimPlayer {
public:
  void Play() override;
  void Stop() override;
  void OnFrame() override;

private:
  void SetTime(float time);

  bool m_startPlay = false;
  float m_playTime = 0;

  REFLECT_FIELDS(APAnimPlayer_Material)
};

// Plays the particle effects of its object and of all objects below it.
class APAnimPlayer_Particle : public APAnimPlayer {
public:
  void Play() override;
  void Stop() override;

  REFLECT_FIELDS(APAnimPlayer_Particle)
};

// Plays a skeletal animation: first "once", if the skeleton has it, then "loop" forever.
class APAnimPlayer_Skeletal : public APAnimPlayer {
public:
  bool oneshot = false;
  // called when the animation next ends, then cleared; only if oneshot is true
  std::function<void()> onOneShotComplete;

  void OnCreated() override;
  void Play() override;
  void Stop() override;
  float GetAnimDuration() const;  // length in seconds of the animation that Play() starts with

private:
  void OnComplete();

  REFLECT_FIELDS(APAnimPlayer_Skeletal, oneshot)
};

}  // namespace vessa
