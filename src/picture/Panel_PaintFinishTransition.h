#pragma once

#include "ui/PictureFlight.h"

namespace vessa {

// Carries the picture from the finish screen into the list from which it was opened.
class Panel_PaintFinishTransition : public PictureFlight {
  REFLECT_FIELDS_FROM(Panel_PaintFinishTransition, PictureFlight)
};

}  // namespace vessa
