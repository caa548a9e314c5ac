#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/pools/BaseEffect.h"

namespace vessa {

struct RenderInfo {
  int sortingOrder = 0;
};
REFLECT(RenderInfo, sortingOrder)

// Particles and animations of a screen that all lie at one order among the canvases. Inside a window a
// UIEffectRenderOrder follows the window's own instead.
class BaseUIEffect : public BaseEffect {
protected:
  void OnPlay() override
  {
    for (Particles* const particles : GetObject().GetAllBelow<Particles>()) {
      if (m_useRenderInfo)
        particles->SetOrder(m_renderInfo.sortingOrder);
    }
  }

private:
  bool m_useRenderInfo = false;
  RenderInfo m_renderInfo;

  REFLECT_FIELDS_FROM(BaseUIEffect, BaseEffect, m_useRenderInfo, m_renderInfo)
};

}  // namespace vessa
