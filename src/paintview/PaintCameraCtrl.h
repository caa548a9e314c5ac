#pragma once

#include "engine/scene/Camera.h"
#include "framework/Engine.h"

namespace vessa {

// On the camera of the painting screen: narrow screens see as much of the picture's width as the design does.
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
