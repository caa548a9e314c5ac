#pragma once

#include <string>

#include "framework/Engine.h"

namespace engine {
class SceneObject;
}

namespace vessa {

// Puts what an occasion brings, a template in ui/gifts/, below this object as soon as its pictures are
// unpacked: that is done beside the main thread.
void ShowGift(SceneObject& root, const std::string& name);

}  // namespace vessa
