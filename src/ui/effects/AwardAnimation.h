#pragma once

#include "ui/effects/UIFlowLight.h"

namespace vessa {

// Lets a light cross a reward from time to time, and sparkles shine after it. Each one begins at a moment of
// its own.
class AwardAnimation : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

private:
  Maybe<SceneObject> m_particleObj;
  Ref<UIFlowLightProcedural> m_light;
  Vec2 m_delayFactor;              // at least and at most so many seconds until the first time
  Vec2 m_animationFactor{0, 1};    // of the light: at rest, and at the end of its way
  float m_animationPart0Time = 1;  // the light's way,
  float m_animationPart1Time = 1;  // and when the sparkles end; both from the start of a round
  float m_intervalTime = 1;
  float m_delayTime = 0;
  float m_timer = 0;

  REFLECT_FIELDS(AwardAnimation, m_particleObj, m_light, m_delayFactor, m_animationFactor,
                 m_animationPart0Time, m_animationPart1Time, m_intervalTime)
};

}  // namespace vessa
