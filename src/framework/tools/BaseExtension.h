#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa::BaseExtension {

// Moves an object to the middle of its new parent, upright in the world and unscaled.
SceneObject& SetParentIdentity(SceneObject& object, SceneObject& parent);
// How far an object is turned in the world, in degrees; null is not.
float GetTurn(const SceneObject* object);
void SetTurn(SceneObject& object, float degrees);
void ChangeAnchorPositionY(SceneObject* object, float y);

}  // namespace vessa::BaseExtension
