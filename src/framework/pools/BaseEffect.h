#pragma once

#include <vector>

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Particles.h"
#include "framework/Engine.h"

namespace vessa {

// Particles and animations below one object, played and stopped together. It ends by itself, and then hides
// its object.
class BaseEffect : public Component {
public:
  void Play();  // also shows the object
  void Stop();
  void Pause();  // until Play
  bool IsPlaying() const { return m_isPlaying; }

  void SetColor(Color color);  // the particles keep their alpha
  void SetRandomColor(Color first, Color second);
  void SetLifeTimeMax(float seconds) { m_LifeTimeMax = seconds; }

  bool checkDisable = true;  // false: only Stop ends it

protected:
  virtual void OnPlay() {}
  virtual void OnStop() {}

private:
  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  bool HasEnded();

  bool m_IsBillboard = false;  // turned like the camera
  float m_LifeTimeMax = -1;    // above 0: ends it, whatever still plays
  float m_lifeTimer = 0;
  std::vector<Ref<Particles>> m_particleSystems;
  std::vector<Ref<ClipPlayer>> m_animations;
  bool m_isPlaying = false;
  bool m_isPaused = false;
  bool m_isStopping = false;

  REFLECT_FIELDS(BaseEffect, checkDisable, m_IsBillboard, m_LifeTimeMax)
};

}  // namespace vessa
