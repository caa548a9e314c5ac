#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// The garden is on its way. Whoever closes this doesn't want to go there any more.
class SeasonLoadingWindow : public DialogWindow {
public:
  void OnClickButton(SceneObject&) override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

  REFLECT_FIELDS_FROM(SeasonLoadingWindow, DialogWindow)
};

}  // namespace vessa
