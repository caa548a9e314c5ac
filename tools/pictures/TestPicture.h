#pragma once

#include "pictures/PictureMaker.h"

namespace pictures {

// Pictures for tests and benchmarks: a pavement of so many stones. A room needs about 30 pixels in each
// direction.
struct TestPicture {
  int rooms = 12;
  int colours = 4;
  int width = 256, height = 256;  // twice as high: a wallpaper
  int blanks = 0;                 // the first rooms stay white
  int dots = 0;  // in every paintable room; one is a sub-room by its seed, several one by its pixels
  int seed = 1;
};

Picture MakeTestPicture(const TestPicture& wanted, const Wishes& wishes = {});

}  // namespace pictures
