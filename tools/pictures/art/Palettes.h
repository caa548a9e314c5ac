#pragma once

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// Matching colours. Neighbours in the list differ enough to be used side by side.
using Palette = std::vector<Colour>;

Palette PickPalette(Random& random);

}  // namespace pictures
