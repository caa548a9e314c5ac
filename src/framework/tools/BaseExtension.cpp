/*
 * Places objects under a parent and translates between local and world rotation by summing the z
 * rotations along the chain of parents.
 */
#include "framework/tools/BaseExtension.h"

#include "framework/tools/MethodExtensions.h"

namespace vessa {

SceneObject& BaseExtension::SetParentIdentity(SceneObject& object, SceneObject& parent)
{
  object.SetParent(parent);
  object.SetLocalPosition({});
  object.SetScale(Vec3(1, 1, 1));
  // Must follow SetParent(), because the turn is computed from the new parent's chain.
  SetTurn(object, 0);
  return object;
}

float BaseExtension::GetTurn(const SceneObject* object)
{
  float turn = 0;
  for (; object; object = object->GetParent())
    turn += object->GetPlace().rotation.z;
  return turn;
}

void BaseExtension::SetTurn(SceneObject& object, float degrees)
{
  // If the parents are turned by 30 degrees in total, a world turn of 90 needs a local one of 60.
  object.SetRotation({0, 0, degrees - GetTurn(object.GetParent())});
}

void BaseExtension::ChangeAnchorPositionY(SceneObject* object, float y)
{
  MethodExtensions::SetAnchoredPositionY(object, y);
}

}  // namespace vessa
