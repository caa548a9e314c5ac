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

// A PNG as large as the painted ones that the game saves.
std::string MakeThumbnail(const engine::Pixels& picture);

}  // namespace pictures
