#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

namespace vessa {

// Shows a loading mask over a window while a painting is drawn again for it. The mask appears after 0.7 s,
// because most repairs are done by then, and the destructor removes it. goBack is called if the player closes
// the mask.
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
