#pragma once

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// A scene that differs with each seed, in 2048 units from left to right.
struct Backdrop {
  const char* name;
  enum class Hold { Standing, Floating } hold;
  Vec2 place;    // of the subject's feet, or of its middle
  float size;    // of the subject
  float circle;  // that it must keep within; 0: none
  void (*drawBehind)(Canvas& canvas, Random& random);
  void (*drawInFront)(Canvas& canvas, Random& random) = nullptr;
  float height = 2048;
};

const std::vector<Backdrop>& GetBackdrops();   // made for a subject
const std::vector<Backdrop>& GetPages();       // complete by themselves
const std::vector<Backdrop>& GetWallpapers();  // twice as high as wide

}  // namespace pictures
