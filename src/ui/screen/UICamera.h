#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Tells effects of the canvas when a frame is about to be drawn, so that they write their values once.
class UICamera : public Component {
public:
  Event<UICamera*> onPreRenderCallback;

  void OnLateFrame() override { onPreRenderCallback.Raise(this); }

  REFLECT_FIELDS(UICamera)
};

}  // namespace vessa
