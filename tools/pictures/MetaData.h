#pragma once

#include "loading/ImageData.h"
#include "pictures/Layout.h"
#include "pictures/Wishes.h"

namespace pictures {

// The data about rooms in a picture file, and the paint colour of each room.
struct Description {
  vessa::ImageMetaData metaData;
  vessa::RoomAreaData areas;
  std::vector<Colour> colours;  // by number in the layout; transparent if the room stays white
};

Description Describe(const Layout& layout, const Wishes& wishes);

}  // namespace pictures
