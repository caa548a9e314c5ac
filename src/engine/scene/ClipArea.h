#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Cuts off what lies below its object and outside of its rect: it is neither drawn nor touched. Where the
// object is turned, drawing takes the upright box around it.
class ClipArea : public Component {
public:
  Vec4 m_margins;  // left, bottom, right, top: inwards

  Rect GetInnerRect() const;  // in the object's own space

  REFLECT_FIELDS(ClipArea, m_margins)
};

}  // namespace engine
