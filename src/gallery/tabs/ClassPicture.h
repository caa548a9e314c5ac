#pragma once

#include <memory>
#include <string>

#include "engine/drawing/Sprite.h"
#include "framework/Engine.h"

namespace vessa {

// Returns the icon of a picture class, by the key of the class's name. Null if it has none. With isPainted =
// false, returns the line drawing without colours, whose sprite name ends in "-line".
std::shared_ptr<Sprite> FindClassPicture(const std::string& className, bool isPainted = true);

}  // namespace vessa
