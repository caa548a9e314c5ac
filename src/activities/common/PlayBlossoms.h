#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Blossoms fly up from there: something is completed. Only they lie in that object.
void PlayBlossoms(SceneObject& place);

}  // namespace vessa
