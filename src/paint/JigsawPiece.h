#pragma once

#include "engine/Math.h"
#include "framework/Engine.h"

namespace vessa {

// What a finished jigsaw shows of each piece: without the line around it, so that they fit together.
inline constexpr Rect shownPartOfPiece{0.006f, 0.006f, 0.988f, 0.988f};

}  // namespace vessa
