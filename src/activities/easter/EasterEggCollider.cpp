#include "activities/easter/EasterEggCollider.h"

#include "engine/Canvas.h"
#include "engine/Polygon.h"
#include "engine/SceneObject.h"

namespace vessa {

bool EasterEggCollider::TakesTouch(Vec2 screenPoint)
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  return m_outline.empty() || !canvas ||
         Polygon::Contains(m_outline, canvas->ScreenToLocal(screenPoint, GetObject()));
}

}  // namespace vessa
