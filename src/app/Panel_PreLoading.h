#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// Covers the screen with the picture of the splash screen until the game's data is loaded.
class Panel_PreLoading : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnDestroyWindow() override;

private:
  void OnDataInitFinish();

  REFLECT_FIELDS_FROM(Panel_PreLoading, BaseWindow)
};

}  // namespace vessa
