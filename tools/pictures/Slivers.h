#pragma once

#include "pictures/Drawing.h"
#include "pictures/Layout.h"

namespace pictures {

// Where a shape becomes too narrow for a finger, a part of it belongs to a neighbour. Where paint brings out
// the art itself it would appear with him, on the wrong side of the line. So it gets his colours. Details
// that have no room at all stay as they are drawn.
void CoverSlivers(engine::Pixels& paint, const Layout& layout, const Drawing& art);

}  // namespace pictures
