#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Gives the vase skeleton on the same object the skin of the current season.
class SeasonVase : public Component {
public:
  void OnFirstFrame() override;

  REFLECT_FIELDS(SeasonVase)
};

}  // namespace vessa
