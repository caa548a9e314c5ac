#pragma once

#include "pictures/Drawing.h"
#include "pictures/Partition.h"

namespace pictures {

// Position of a shape in the drawing that is too small to be painted, in pixels of the picture.
struct LostShape {
  int x, y;
};

// Divides a drawing into rooms and lines. If hasInsets is set, a small shape inside a single room is painted
// together with that room. All other small shapes are removed and added to `lost`, except for tiny ones.
Partition DividePicture(const Drawing& drawing, int width, int height, bool hasInsets,
                        std::vector<LostShape>& lost);

}  // namespace pictures
