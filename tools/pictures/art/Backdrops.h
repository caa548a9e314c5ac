#pragma once

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// A scene that varies with a random seed, and a place in it for a subject. Its width is 2048 units.
struct Backdrop {
  const char* name;
  enum class Hold { Standing, Floating } hold;
  Vec2 place;    // position of the subject's feet if it is standing, or of its middle if it is floating
  float size;    // maximum width and height of the subject
  float circle;  // radius of a circle that the subject must fit into; 0 for none
  void (*drawBehind)(Canvas& canvas, Random& random);
  void (*drawInFront)(Canvas& canvas, Random& random) = nullptr;
  float height = 2048;
};

const std::vector<Backdrop>& GetBackdrops();   // scenes with space for a subject
const std::vector<Backdrop>& GetPages();       // scenes that are complete without a subject
const std::vector<Backdrop>& GetWallpapers();  // scenes that are twice as high as wide

}  // namespace pictures
