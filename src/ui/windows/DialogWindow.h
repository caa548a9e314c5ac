#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// Base class of pop-ups that fade in and out over the darkened screen.
class DialogWindow : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

  REFLECT_FIELDS_FROM(DialogWindow, BaseWindow)
};

}  // namespace vessa
