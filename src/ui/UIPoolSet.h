#pragma once

#include "framework/PoolSet.h"

namespace vessa {

// The pools of one window, for small elements that it shows again and again. They go with their owner.
class UIPoolSet : public PoolSet {
public:
  explicit UIPoolSet(SceneObject& owner) : PoolSet(owner.AddChild("[UIPoolSet]")) {}
};

}  // namespace vessa
