#pragma once

#include <vector>

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Particles.h"
#include "framework/Engine.h"

namespace vessa {

// Plays and stops all particles and animations below one object together. When all have ended, the effect
// stops and hides its object.
class BaseEffect : public Component {
public:
  void Play();  // Shows the object and starts the effect from its beginning, or continues it after Pause().
  void Stop();
  void Pause();  // Freezes all particles and animations until Play().
  bool IsPlaying() const { return m_isPlaying; }

  void SetColor(Color color);  // Sets the colour of the particles but keeps their alpha.
  void SetRandomColor(Color first, Color second);
  void SetLifeTimeMax(float seconds) { m_LifeTimeMax = seconds; }

  bool checkDisable = true;  // false: the effect doesn't end by itself, only by Stop() or when it is hidden

protected:
  virtual void OnPlay() {}
  virtual void OnStop() {}

private:
  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  bool HasEnded();

  bool m_IsBillboard = false;  // true: always turned like the camera
  // Seconds after which the effect ends, no matter whether its particles and animations have ended. 0 or
  // less: the effect ends with them.
  float m_LifeTimeMax = -1;
  float m_lifeTimer = 0;
  std::vector<Ref<Particles>> m_particleSystems;
  std::vector<Ref<ClipPlayer>> m_animations;
  bool m_isPlaying = false;
  bool m_isPaused = false;
  bool m_isStopping = false;

  REFLECT_FIELDS(BaseEffect, checkDisable, m_IsBillboard, m_LifeTimeMax)
};

}  // namespace vessa
