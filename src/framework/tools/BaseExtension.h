#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa::BaseExtension {

// Moves an object to the centre of its new parent, with scale 1 and no rotation in the world.
SceneObject& SetParentIdentity(SceneObject& object, SceneObject& parent);
// Returns the rotation of an object in the world in degrees, or 0 for null.
float GetTurn(const SceneObject* object);
void SetTurn(SceneObject& object, float degrees);
void ChangeAnchorPositionY(SceneObject* object, float y);

}  // namespace vessa::BaseExtension
