#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

struct DataInitFinishArgs;

// Covers the start of the game with the picture of the splash, until the data is ready.
class Panel_PreLoading : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnDestroyWindow() override;

private:
  void OnDataInitFinish(const DataInitFinishArgs& args);

  REFLECT_FIELDS_FROM(Panel_PreLoading, BaseWindow)
};

}  // namespace vessa
