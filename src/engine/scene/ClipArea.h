#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Cuts off child objects at the edges of its rectangle. The parts outside are neither drawn nor touched. If
// the object is rotated, drawing uses the upright box around the rectangle.
class ClipArea : public Component {
public:
  Vec4 m_margins;  // left, bottom, right, top; positive margins make the area smaller

  Rect GetInnerRect() const;  // rectangle inside the margins, in the object's own coordinates

  REFLECT_FIELDS(ClipArea, m_margins)
};

}  // namespace engine
