#pragma once

#include <functional>

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// Fills the canvas with glass panes of similar size, without gaps. `colourAt` returns the colour for the
// centre of a pane.
void DrawGlass(Canvas& canvas, int panes, Random& random, const std::function<Colour(Vec2)>& colourAt);

}  // namespace pictures
