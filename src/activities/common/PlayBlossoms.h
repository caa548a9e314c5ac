#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Plays an effect of rising blossoms at the given object, to celebrate something completed. Other children of
// the object are destroyed.
void PlayBlossoms(SceneObject& place);

}  // namespace vessa
