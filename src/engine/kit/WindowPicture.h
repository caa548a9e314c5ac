#pragma once

#include "engine/pictures/Pixels.h"

namespace engine {

// The present frame as a window of so many pixels shows it. Empty without drawing.
Pixels WindowPicture(Vec2Int size);

}  // namespace engine
