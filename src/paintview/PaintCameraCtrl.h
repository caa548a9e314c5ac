#pragma once

#include "engine/scene/Camera.h"
#include "framework/Engine.h"

namespace vessa {

// Adapts the camera of the painting screen: screens narrower than the design show the same width of the
// picture.
class PaintCameraCtrl : public Component {
public:
  float designWidth = 1080;
  float designHeight = 1920;

  void OnCreated() override { AdaptScreen(); }
  void AdaptScreen();

private:
  REFLECT_FIELDS(PaintCameraCtrl, designWidth, designHeight)
};

}  // namespace vessa
