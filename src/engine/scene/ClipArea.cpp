/*
 * Moves the edges of the object's rectangle inwards: x from 0 to 100 with left 10 and right 20
 * becomes 10 to 80.
 */
#include "engine/scene/ClipArea.h"

#include "engine/scene/SceneObject.h"

namespace engine {

Rect ClipArea::GetInnerRect() const
{
  const Rect rect = GetObject().GetRect();
  const auto [left, bottom, right, top] = m_margins;
  return Rect::Between(rect.Min() + Vec2{left, bottom}, rect.Max() - Vec2{right, top});
}

}  // namespace engine
