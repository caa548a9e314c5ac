#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Extends the graphic on the same object to the edges of a window that is wider or higher than the game's
// screen, wherever the graphic touches an edge of the screen. Graphics of one colour that cover the whole
// screen do this by default; a disabled MarginCover prevents it.
class MarginCover : public Component {
  REFLECT_FIELDS(MarginCover)
};

}  // namespace engine
