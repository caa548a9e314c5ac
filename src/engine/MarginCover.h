#pragma once

#include "engine/Component.h"

namespace engine {

// Where the graphic beside it touches an edge of the screen, it goes on to that of the window, which can be
// wider or higher: for the dark behind dialogs.
class MarginCover : public Component {
  REFLECT_FIELDS(MarginCover)
};

}  // namespace engine
