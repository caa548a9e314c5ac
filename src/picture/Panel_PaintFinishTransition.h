#pragma once

#include "ui/windows/PictureFlight.h"

namespace vessa {

// Flies the picture from a finish screen to its next place: in a list, or among the pieces of its jigsaw.
class Panel_PaintFinishTransition : public PictureFlight {
public:
  // Shows the picture in the same place while "leave" closes its window. If nothing starts a flight during
  // that call, the picture disappears.
  static void Hold(const SceneObject& place, std::shared_ptr<Texture> picture,
                   const std::function<void()>& leave);

private:
  REFLECT_FIELDS_FROM(Panel_PaintFinishTransition, PictureFlight)
};

}  // namespace vessa
