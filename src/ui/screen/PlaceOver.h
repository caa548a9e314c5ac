#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Moves and scales an object so that it covers a rectangle in its parent, or another object. An animation can
// then start from there.
inline void PlaceOver(SceneObject& object, const Rect& placeInParent)
{
  object.SetScale(placeInParent.width / object.GetRect().width);
  object.SetLocalPosition(Vec3(placeInParent.Center()));
}

inline void PlaceOver(SceneObject& object, const SceneObject& target)
{
  const auto corners = target.GetWorldCorners();
  const Matrix toParent = object.GetParent()->GetToWorld().Inverse();
  PlaceOver(object, Rect::Between(Vec2(toParent * corners[0]), Vec2(toParent * corners[2])));
}

}  // namespace vessa
