#pragma once

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

inline constexpr float lineAroundPiece = 0.006f;  // width of the line, as a fraction of the piece's side
// The part of each piece that a finished jigsaw shows, so that pieces join without their lines. Cuts off
// slightly more than the line, because pixels at its edge mix when a piece is drawn smaller.
inline constexpr Rect shownPartOfPiece{0.009f, 0.009f, 0.982f, 0.982f};

}  // namespace vessa
