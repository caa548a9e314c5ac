#pragma once

#include "pictures/PictureMaker.h"

namespace pictures {

// Returns an overview for authors: the picture unpainted, with its numbers, and painted, side by side.
engine::Pixels MakeSheet(const Picture& picture);

}  // namespace pictures
