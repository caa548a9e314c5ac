#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/pools/BaseEffect.h"

namespace vessa {

struct RenderInfo {
  int sortingOrder = 0;
};
REFLECT(RenderInfo, sortingOrder)

// Particle effect of a screen. With m_useRenderInfo, all its particles get the same draw order among the
// canvases. UIEffectRenderOrder sets an order that follows the window's.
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
