#pragma once

#include "pictures/PictureMaker.h"

namespace pictures {

// To look at: the picture unpainted, with its numbers and painted, side by side.
engine::Pixels MakeSheet(const Picture& picture);

}  // namespace pictures
