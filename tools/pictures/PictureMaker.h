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

// A function that changes the painted colours of a picture before its file is written.
using Retouch = std::function<void(Picture& picture, const Drawing& art)>;
// Makes a picture from an SVG drawing. Throws BadArt if the drawing isn't suitable for painting.
Picture MakePicture(const std::string& svg, const Wishes& wishes, const Retouch& retouch = {});
// Makes a picture from a partition instead of a drawing. Doesn't check whether it can be painted well.
Picture MakePicture(Partition partition, const Wishes& wishes);

// Shrinks a painted picture to the size of the game's saved thumbnails. Returns a PNG file.
std::string MakeThumbnail(const engine::Pixels& painted);
// Shrinks an unpainted picture in the same way. Returns a PNG file with few shades, which is small.
std::string MakeLineThumbnail(const engine::Pixels& unpainted);

}  // namespace pictures
