#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Shows a placeholder at the lower edge of the screen where a phone shows a banner ad.
class BannerPlaceholder {
public:
  static int GetHeight();  // in pixels
  bool Show();             // returns whether the placeholder has appeared; false if it was already visible
  void Hide();

private:
  Ref<SceneObject> m_object;
};

}  // namespace vessa
