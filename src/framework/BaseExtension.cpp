/*
 * Places a scene object under a new parent, or at a given height.
 */
#include "framework/BaseExtension.h"

#include "framework/MethodExtensions.h"

namespace vessa {

SceneObject& BaseExtension::SetParentIdentity(SceneObject& object, SceneObject& parent)
{
  object.SetParent(parent);
  object.SetLocalPosition({});
  object.SetScale(Vec3(1, 1, 1));
  // Sums the z rotations of parent and ancestors to cancel them: 30 and 15 give -45.
  float turned = 0;
  for (const SceneObject* above = &parent; above; above = above->GetParent())
    turned += above->GetPlace().rotation.z;
  object.SetRotation({0, 0, -turned});
  return object;
}

void BaseExtension::ChangeAnchorPositionY(SceneObject* object, float y)
{
  MethodExtensions::SetAnchoredPositionY(object, y);
}

}  // namespace vessa
