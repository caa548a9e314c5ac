#pragma once

#include <string>
#include <vector>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// Destroys the windows of these packages and unloads their pictures, after the player has left them. Does
// nothing if one of the windows is visible again. The packages themselves stay loaded.
Routine GiveBackPictures(std::vector<std::string> packages);

}  // namespace vessa
