#pragma once

#include <functional>
#include <string>

#include "pictures/Drawing.h"
#include "pictures/Looks.h"

namespace pictures {

struct Picture {
  Layout layout;
  Description description;
  Looks looks;
  std::string icon;  // the thumbnail of the unpainted picture
  std::string file;  // for the game
};

// Throws BadArt, with each place that paints badly. What paint brings out can be retouched before the file is
// packed.
using Retouch = std::function<void(Picture& picture, const Drawing& art)>;
Picture MakePicture(const std::string& svg, const Wishes& wishes, const Retouch& retouch = {});
// Without art, and without any check.
Picture MakePicture(Partition partition, const Wishes& wishes);

// PNGs as large as the thumbnails that the game saves. In the one of an unpainted picture a few shades are
// enough.
std::string MakeThumbnail(const engine::Pixels& painted);
std::string MakeLineThumbnail(const engine::Pixels& unpainted);

}  // namespace pictures
