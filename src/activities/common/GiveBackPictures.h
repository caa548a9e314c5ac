#pragma once

#include <string>
#include <vector>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// For whoever has left the windows of these packages: they go, and so does the memory of what only they have
// shown. Nothing happens while one of them is in view again. The packages stay ready.
Routine GiveBackPictures(std::vector<std::string> packages);

}  // namespace vessa
