#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Where the graphic beside it touches an edge of the screen, it goes on to that of the window, which can be
// wider or higher. What covers the whole screen with one colour does so by itself, unless this is switched
// off.
class MarginCover : public Component {
  REFLECT_FIELDS(MarginCover)
};

}  // namespace engine
