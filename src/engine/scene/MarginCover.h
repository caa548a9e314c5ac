#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Extends the graphic on the same object to the edges of a window that is wider or higher than the game's
// screen, wherever the graphic touches an edge of the screen. Graphics of one colour that cover the whole
// screen do this by default; a disabled MarginCover prevents it. Inside a ClipArea, a graphic is only
// extended in directions in which the area spans the whole screen. Particles with a MarginCover stay visible
// when they leave the screen.
class MarginCover : public Component {
public:
  // Whether the graphic is stretched. If false, it keeps its shape and only isn't cut off at the edges of the
  // screen.
  bool m_stretches = true;

  REFLECT_FIELDS(MarginCover, m_stretches)
};

}  // namespace engine
