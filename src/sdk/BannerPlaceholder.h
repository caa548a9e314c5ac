#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// What lies at the lower edge of the screen where a phone shows a banner.
class BannerPlaceholder {
public:
  static int GetHeight();  // in pixels
  bool Show();             // false: it is there already
  void Hide();

private:
  Ref<SceneObject> m_object;
};

}  // namespace vessa
