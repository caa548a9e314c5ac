#pragma once

#include "engine/SceneObject.h"
#include "framework/Engine.h"

namespace vessa::BaseExtension {

// Moves an object to the middle of its new parent, upright in the world and unscaled.
SceneObject& SetParentIdentity(SceneObject& object, SceneObject& parent);
void ChangeAnchorPositionY(SceneObject* object, float y);

}  // namespace vessa::BaseExtension
