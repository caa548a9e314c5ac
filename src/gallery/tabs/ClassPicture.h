#pragma once

#include <memory>
#include <string>

#include "engine/drawing/Sprite.h"
#include "framework/Engine.h"

namespace vessa {

// The one sign of a class of pictures, by the key of its name; null: it has none. "-line" behind the name is
// the drawing that waits for its colours.
std::shared_ptr<Sprite> FindClassPicture(const std::string& className, bool isPainted = true);

}  // namespace vessa
