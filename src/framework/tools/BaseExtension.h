#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa::BaseExtension {

// Moves an object to its new parent's pivot, with local scale 1 and world rotation 0.
SceneObject& SetParentIdentity(SceneObject& object, SceneObject& parent);
// Returns the rotation of an object in the world in degrees, or 0 for null.
float GetTurn(const SceneObject* object);
void SetTurn(SceneObject& object, float degrees);
void ChangeAnchorPositionY(SceneObject* object, float y);

}  // namespace vessa::BaseExtension
