#pragma once

#include "engine/scene/Component.h"

namespace engine {

// What a component does for canvases and layouts, as bits. KindsOf() caches the bits for each class, since
// drawing checks every component of the scene.
enum ComponentKinds : int {
  IsGraphic = 1,
  IsGroup = 2,
  IsClipArea = 4,
  IsCanvas = 8,
  IsDrawable = 16,
  IsMeshEffect = 32,
  IsTouchFilter = 64,
  IsLayout = 128,
  IsLayoutItem = 256
};

int KindsOf(const Component& component);

}  // namespace engine
