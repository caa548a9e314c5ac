#pragma once

#include <functional>
#include <string>

#include "pictures/PictureMaker.h"

namespace pictures {

// Makes a jigsaw of four pictures from a square drawing, and calls `take` for each piece, numbered from 0.
// Colours and rooms are chosen for the whole page before it is cut. If a cut leaves a room too small for a
// number, it is painted together with its neighbour, but in its own colour.
void MakeJigsaw(const std::string& svg, const Wishes& wishes,
                const std::function<void(int piece, const Picture& picture)>& take);

}  // namespace pictures
