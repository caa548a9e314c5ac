#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Beside the skeleton "vase": gives it the clay of this season.
class SeasonVase : public Component {
public:
  void OnFirstFrame() override;

  REFLECT_FIELDS(SeasonVase)
};

}  // namespace vessa
