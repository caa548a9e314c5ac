#pragma once

#include "engine/Component.h"

namespace engine {

// Cuts off what lies outside the rect of its object: it is neither drawn nor touched.
class ClipArea : public Component {
public:
  Vec4 m_margins;  // left, bottom, right, top: inwards

  REFLECT_FIELDS(ClipArea)
};

}  // namespace engine
