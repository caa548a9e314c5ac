#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// Covers the game for a moment while the screen below is changed.
class Panel_BackToGameLoading : public BaseWindow {
public:
  // Calls the action after closeViewInterval seconds and hides the window shortly afterwards. If the window
  // is hidden earlier, the action isn't called.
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
