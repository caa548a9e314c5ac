#pragma once

#include "pictures/Drawing.h"
#include "pictures/Partition.h"

namespace pictures {

// A shape of the drawing that is too small to be painted, in pixels of the picture.
struct LostShape {
  int x, y;
};

// Without insets their shapes are lost too.
Partition DividePicture(const Drawing& drawing, int width, int height, bool hasInsets,
                        std::vector<LostShape>& lost);

}  // namespace pictures
