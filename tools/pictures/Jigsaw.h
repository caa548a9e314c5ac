#pragma once

#include <functional>
#include <string>

#include "pictures/PictureMaker.h"

namespace pictures {

// Makes a square page into a jigsaw of four pictures, and hands them on one after the other, from 0. Colours
// and areas are settled for the page as a whole. Then it is cut. What a cut leaves too small for a number is
// painted along with its neighbour, in its own colour.
void MakeJigsaw(const std::string& svg, const Wishes& wishes,
                const std::function<void(int piece, const Picture& picture)>& take);

}  // namespace pictures
