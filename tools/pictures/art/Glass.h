#pragma once

#include <functional>

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// Panes of about the same size, without gaps, each coloured by its centre.
void DrawGlass(Canvas& canvas, int panes, Random& random, const std::function<Colour(Vec2)>& colourAt);

}  // namespace pictures
