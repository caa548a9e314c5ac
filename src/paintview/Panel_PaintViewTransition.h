#pragma once

#include <functional>
#include <string>

#include "ui/windows/PictureFlight.h"

namespace vessa {

// Shows the picture just as the painting window left it, while that gives way to a list, and flies it into
// its place there.
class Panel_PaintViewTransition : public PictureFlight {
public:
  static Panel_PaintViewTransition* ShowView();

  void TakePicture();  // of the open painting, where that stands on the screen
  // Calls back once the thumbnail is there that the list will show, or can't be had.
  void LoadPicture(const std::string& picName, std::function<void()> onFinish);

  REFLECT_FIELDS_FROM(Panel_PaintViewTransition, PictureFlight)
};

}  // namespace vessa
