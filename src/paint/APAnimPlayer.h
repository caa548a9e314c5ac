#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Lets one thing of an area move, on its own object and below. What stands still has the pose of the still
// picture.
class APAnimPlayer : public Component {
public:
  virtual void Play() = 0;
  virtual void Stop() = 0;
};

// Objects that live whenever they are there.
class APAnimPlayer_Active : public APAnimPlayer {
public:
  void Play() override;
  void Stop() override;

  REFLECT_FIELDS(APAnimPlayer_Active)
};

// A clip that goes round.
class APAnimPlayer_Animation : public APAnimPlayer {
public:
  std::string animName;

  void Play() override;
  void Stop() override;

  REFLECT_FIELDS(APAnimPlayer_Animation, animName)
};

class APAnimPlayer_Animator : public APAnimPlayer {
public:
  std::string playStateName, stopStateName;  // empty: nothing changes
  std::string nextStateName;                 // after the first round

  void OnCreated() override;
  void Play() override;
  void Stop() override;

private:
  void OnComplete(const std::string& state);

  REFLECT_FIELDS(APAnimPlayer_Animator, playStateName, stopStateName, nextStateName)
};

// A clock for the shaders that ask for "_APTime".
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

class APAnimPlayer_Particle : public APAnimPlayer {
public:
  void Play() override;
  void Stop() override;

  REFLECT_FIELDS(APAnimPlayer_Particle)
};

// A figure. What it does once, it does before the rest.
class APAnimPlayer_Skeletal : public APAnimPlayer {
public:
  bool oneshot = false;
  std::function<void()> onOneShotComplete;  // called once, at the end of a round

  void OnCreated() override;
  void Play() override;
  void Stop() override;
  float GetAnimDuration() const;  // of what it plays first

private:
  void OnComplete(int track, const std::string& animation);

  REFLECT_FIELDS(APAnimPlayer_Skeletal, oneshot)
};

}  // namespace vessa
