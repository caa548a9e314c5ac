#pragma once

#include "engine/animation/MeshRenderer.h"
#include "engine/animation/Particles.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/SceneObject.h"
#include "ui/screen/IRenderOrder.h"

// Components for objects inside a window that have a draw order of their own. They make this order relative
// to the window's: <Particles order="1"/><UIEffectRenderOrder/> always lies above the window's canvas, even
// if the window moves in the z-order.
namespace vessa {

// Base class of UICanvasRenderOrder, UIModelRenderOrder and UIEffectRenderOrder. Target is the component
// whose draw order changes.
template <class Target>
class RenderOrderOf : public Component, public IRenderOrder {
public:
  int GetSortingOrder() const override
  {
    const Target* const target = GetObject().Get<Target>();
    return target ? target->GetOrder() : 0;
  }
  void SetSortingOrder(int order) override
  {
    GetOriginalValue();
    if (Target* const target = GetObject().Get<Target>())
      target->SetOrder(order);
  }
  int GetOriginalValue() const override
  {
    if (!m_originalValue)
      m_originalValue = GetSortingOrder();
    return *m_originalValue;
  }

private:
  mutable std::optional<int> m_originalValue;
};

class UICanvasRenderOrder : public RenderOrderOf<Canvas> {
  REFLECT_FIELDS(UICanvasRenderOrder)
};

class UIModelRenderOrder : public RenderOrderOf<MeshRenderer> {
  REFLECT_FIELDS(UIModelRenderOrder)
};

class UIEffectRenderOrder : public RenderOrderOf<Particles> {
  REFLECT_FIELDS(UIEffectRenderOrder)
};

}  // namespace vessa
