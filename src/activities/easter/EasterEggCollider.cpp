#include "activities/easter/EasterEggCollider.h"

#include "engine/base/Polygon.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

bool EasterEggCollider::TakesTouch(Vec2 screenPoint)
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  return m_outline.empty() || !canvas ||
         Polygon::Contains(m_outline, canvas->ScreenToLocal(screenPoint, GetObject()));
}

}  // namespace vessa
