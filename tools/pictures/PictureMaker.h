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

// Again, after a change of the description.
std::string WriteFile(const Picture& picture, const Wishes& wishes);

// As large as the game saves painted ones.
engine::Pixels MakeThumbnail(const engine::Pixels& picture);

}  // namespace pictures
