#pragma once

#include "engine/scene/Canvas.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Returns the rectangle of an object inside a canvas, in the screen coordinates that touches use.
inline Rect PlaceOnScreen(const SceneObject& object)
{
  const Canvas& canvas = *object.GetAbove<Canvas>();
  const auto corners = object.GetWorldCorners();
  return Rect::Between(canvas.WorldToScreen(corners[0]), canvas.WorldToScreen(corners[2]));
}

}  // namespace engine
