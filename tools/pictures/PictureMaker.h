#pragma once

#include <functional>
#include <string>

#include "pictures/Drawing.h"
#include "pictures/Looks.h"

namespace pictures {

// A finished picture with all data from which its files are written.
struct Picture {
  Layout layout;
  Description description;
  Looks looks;
  std::string icon;  // thumbnail of the unpainted picture, as a PNG
  std::string file;  // picture file for the game
};

// Makes a picture from an SVG drawing. Throws BadArt, which lists each place that would paint badly.
// `retouch` can change the painted colours before the file is written.
using Retouch = std::function<void(Picture& picture, const Drawing& art)>;
Picture MakePicture(const std::string& svg, const Wishes& wishes, const Retouch& retouch = {});
// Makes a picture from a partition instead of a drawing. Doesn't check whether it can be painted well.
Picture MakePicture(Partition partition, const Wishes& wishes);

// Encode thumbnails as PNG files, in the size that the game uses for saved thumbnails. The line thumbnail has
// only a few shades of grey.
std::string MakeThumbnail(const engine::Pixels& painted);
std::string MakeLineThumbnail(const engine::Pixels& unpainted);

}  // namespace pictures
