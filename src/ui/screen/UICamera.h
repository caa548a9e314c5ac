#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Raises an event shortly before each frame is drawn. Canvas effects use it to update their values once per
// frame.
class UICamera : public Component {
public:
  Event<UICamera*> onPreRenderCallback;

  void OnLateFrame() override { onPreRenderCallback.Raise(this); }

  REFLECT_FIELDS(UICamera)
};

}  // namespace vessa
