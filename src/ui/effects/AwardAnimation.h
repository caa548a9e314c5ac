#pragma once

#include "ui/effects/UIFlowLight.h"

namespace vessa {

// Repeats an effect on a reward: a light crosses it, then sparkles shine. Each reward starts after a random
// delay, so that several rewards don't shine in step.
class AwardAnimation : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

private:
  Maybe<SceneObject> m_particleObj;
  Ref<UIFlowLightProcedural> m_light;
  Vec2 m_delayFactor;  // shortest and longest delay before the effect first plays, in seconds
  // tween factor of the light (see UIFlowLightProcedural) before (x) and after (y) it crosses the reward
  Vec2 m_animationFactor{0, 1};
  float m_animationPart0Time = 1;  // seconds that the light takes to cross the reward
  float m_animationPart1Time = 1;  // seconds from the start of the effect until the sparkles end
  float m_intervalTime = 1;
  float m_delayTime = 0;
  float m_timer = 0;

  REFLECT_FIELDS(AwardAnimation, m_particleObj, m_light, m_delayFactor, m_animationFactor,
                 m_animationPart0Time, m_animationPart1Time, m_intervalTime)
};

}  // namespace vessa
