#pragma once

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// Colours that go together; neighbours in the list can stand side by side.
using Palette = std::vector<Colour>;

Palette PickPalette(Random& random);

}  // namespace pictures
