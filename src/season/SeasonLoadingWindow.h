#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Shown while the garden is loading. Closing this window cancels the opening of the garden.
class SeasonLoadingWindow : public DialogWindow {
public:
  void OnClickButton(SceneObject&) override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

  REFLECT_FIELDS_FROM(SeasonLoadingWindow, DialogWindow)
};

}  // namespace vessa
