#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// Covers the game for a moment, while something below it changes.
class Panel_BackToGameLoading : public BaseWindow {
public:
  // The action comes after so many seconds, and shortly after it the window goes. Hidden earlier, it drops
  // the action.
  static void ShowView(std::function<void()> actionOnClose, float closeViewInterval = 1);

  void DoCloseAction();

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Top3; }
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  std::function<void()> m_actionOnClose;
  Sequence m_closing, m_leaving;

  REFLECT_FIELDS_FROM(Panel_BackToGameLoading, BaseWindow)
};

}  // namespace vessa
