#pragma once

#include <string>

#include "pictures/Drawing.h"
#include "pictures/Looks.h"

namespace pictures {

struct Picture {
  Layout layout;
  Description description;
  Looks looks;
  std::string file;  // for the game
};

// Throws BadArt, with each place that paints badly.
Picture MakePicture(const std::string& svg, const Wishes& wishes);
// Without art, and without any check.
Picture MakePicture(Partition partition, const Wishes& wishes);

// The file again, after a change of the description.
std::string PackPicture(const Picture& picture, const Wishes& wishes);

// PNGs as large as the thumbnails that the game saves. In the one of an unpainted picture a few shades are
// enough.
std::string MakeThumbnail(const engine::Pixels& painted);
std::string MakeLineThumbnail(const engine::Pixels& unpainted);

}  // namespace pictures
