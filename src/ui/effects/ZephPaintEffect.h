#pragma once

#include <functional>
#include <vector>

#include "engine/animation/Particles.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Something flies to its place, and bursts there. It ends when its particles are gone; those that would go on
// for ever, after their length.
class ZephPaintEffect : public Component {
public:
  void Init() { ShowBurst(false); }
  // Both places are in the world.
  void StartAnimation(Ref<const Tracked> owner, Vec3 position, Vec3 targetPos, float durationTime,
                      std::function<void()> onFinished = {});
  bool OnAnimation() const { return m_onAnimation; }

  void OnLateFrame() override;

private:
  void ShowBurst(bool hasArrived);

  Ref<SceneObject> m_beforeDisplayUIObj, m_afterDisplayEffectObj;
  std::vector<Ref<Particles>> m_ps;
  CallbackSlot<> m_finishedAction;
  Sequence m_flight;
  bool m_onAnimation = false;
  float m_burstTime = -1;  // below 0: it is on its way

  REFLECT_FIELDS(ZephPaintEffect, m_beforeDisplayUIObj, m_afterDisplayEffectObj, m_ps)
};

}  // namespace vessa
