#pragma once

#include <string>

#include "framework/Engine.h"

namespace engine {
class SceneObject;
}

namespace vessa {

// Adds the gift "name", a template in ui/gifts/, as a child of "root". The gift appears when its pictures
// have been decoded on a background thread.
void ShowGift(SceneObject& root, const std::string& name);

}  // namespace vessa
