#pragma once

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

inline constexpr float lineAroundPiece = 0.006f;  // of its side
// What a finished jigsaw shows of each piece, so that they fit together. It is a little less than lies within
// the line: where a piece is drawn smaller, pixels mix the two.
inline constexpr Rect shownPartOfPiece{0.009f, 0.009f, 0.982f, 0.982f};

}  // namespace vessa
