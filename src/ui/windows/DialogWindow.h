#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// A pop-up over the darkened screen, which fades in and out as a whole.
class DialogWindow : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

  REFLECT_FIELDS_FROM(DialogWindow, BaseWindow)
};

}  // namespace vessa
