#pragma once

#include "engine/pictures/Pixels.h"

namespace engine {

// Returns the current frame as a window of this size in pixels would show it. Empty in a run without drawing.
Pixels WindowPicture(Vec2Int size);

}  // namespace engine
