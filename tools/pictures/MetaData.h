#pragma once

#include "paint/ImageData.h"
#include "pictures/Layout.h"
#include "pictures/Wishes.h"

namespace pictures {

// What the picture file says about its rooms, and the colour that each room of the layout gets.
struct Description {
  vessa::ImageMetaData metaData;
  vessa::RoomAreaData areas;
  std::vector<Colour> colours;  // by number in the layout; transparent: it stays white
};

Description Describe(const Layout& layout, const Wishes& wishes);

}  // namespace pictures
