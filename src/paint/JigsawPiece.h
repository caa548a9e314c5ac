#pragma once

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

// width of the line around a piece, as a fraction of the piece's side
inline constexpr float lineAroundPiece = 0.006f;
// The part of each piece that a finished jigsaw shows, in fractions of the piece's side. Cuts off the line
// around the piece and slightly more, because the line's edge blurs when a piece is drawn smaller.
inline constexpr Rect shownPartOfPiece{0.009f, 0.009f, 0.982f, 0.982f};

}  // namespace vessa
