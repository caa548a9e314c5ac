#pragma once

#include "pictures/Drawing.h"
#include "pictures/Layout.h"

namespace pictures {

// Things too small for a room of their own belong to a neighbour. Where paint brings out the art itself they
// would appear with him, before the thing of which they are a part. So they get his colours.
void CoverSlivers(engine::Pixels& paint, const Layout& layout, const Drawing& art);

}  // namespace pictures
