#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Cuts off what lies below its object in the tree and outside of its rectangle. The cut part is neither drawn
// nor touched. If the object is rotated, drawing uses the upright box around the rectangle.
class ClipArea : public Component {
public:
  Vec4 m_margins;  // left, bottom, right, top; positive margins make the area smaller

  Rect GetInnerRect() const;  // rectangle inside the margins, in the object's own coordinates

  REFLECT_FIELDS(ClipArea, m_margins)
};

}  // namespace engine
