#pragma once

#include "pictures/PictureMaker.h"

namespace pictures {

// Describes a picture for tests and benchmarks, which looks like a pavement with one room per stone. Each
// room needs about 30 x 30 pixels.
struct TestPicture {
  int rooms = 12;
  int colours = 4;
  int width = 256, height = 256;  // a picture that is twice as high as wide becomes a wallpaper
  int blanks = 0;                 // number of rooms that stay white, counted from the first one
  // small dots in each paintable room; a single dot is stored by its seed, several as a list of pixels
  int dots = 0;
  int seed = 1;
};

Picture MakeTestPicture(const TestPicture& wanted, const Wishes& wishes = {});

}  // namespace pictures
