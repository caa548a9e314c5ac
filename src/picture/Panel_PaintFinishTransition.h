#pragma once

#include "ui/windows/PictureFlight.h"

namespace vessa {

// Carries the picture from a finish screen to wherever it belongs next: into a list, or among the pieces of
// its jigsaw.
class Panel_PaintFinishTransition : public PictureFlight {
public:
  // Holds the picture where it stands while its window leaves. Who comes next may take it from there.
  static void Hold(const SceneObject& place, std::shared_ptr<Texture> picture,
                   const std::function<void()>& leave);

private:
  REFLECT_FIELDS_FROM(Panel_PaintFinishTransition, PictureFlight)
};

}  // namespace vessa
