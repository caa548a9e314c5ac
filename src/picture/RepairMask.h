#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

namespace vessa {

// As long as a painting is drawn anew for a window, nothing else can be done. The mask that says so comes
// after a moment: mostly it is done by then. Where its file comes slowly, whoever closes the mask goes back.
class RepairMask {
public:
  RepairMask(Component& window, std::function<void()> goBack);
  ~RepairMask();
  RepairMask(const RepairMask&) = delete;

private:
  Sequence m_delay;
  int m_mask = 0;
};

}  // namespace vessa
