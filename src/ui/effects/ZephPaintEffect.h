#pragma once

#include <functional>
#include <vector>

#include "engine/animation/Particles.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Object that flies to a target and bursts there. The effect ends when its particles are gone, or after one
// duration if they loop.
class ZephPaintEffect : public Component {
public:
  void Init() { ShowBurst(false); }
  // Starts the flight. Both positions are world positions.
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
  float m_burstTime = -1;  // seconds since the burst; negative while the object is still flying

  REFLECT_FIELDS(ZephPaintEffect, m_beforeDisplayUIObj, m_afterDisplayEffectObj, m_ps)
};

}  // namespace vessa
