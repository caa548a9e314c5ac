#pragma once

#include <functional>
#include <string>

#include "ui/windows/PictureFlight.h"

namespace vessa {

// Shows a copy of the picture in the same place as the painting screen did, while that screen gives way to a
// list. Then flies the copy to its place in the list.
class Panel_PaintViewTransition : public PictureFlight {
public:
  static Panel_PaintViewTransition* ShowView();

  void TakePicture();  // copies the open painting and its place on the screen
  // Loads the thumbnail for the list. onFinish is also called if that fails.
  void LoadPicture(const std::string& picName, std::function<void()> onFinish);

  REFLECT_FIELDS_FROM(Panel_PaintViewTransition, PictureFlight)
};

}  // namespace vessa
