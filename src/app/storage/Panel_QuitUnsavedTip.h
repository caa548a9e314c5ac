#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Asks for confirmation if the player quits while some of his work can't be saved and would be lost.
class Panel_QuitUnsavedTip : public DialogWindow {
public:
  static void ShowView();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }

private:
  Ref<SceneObject> m_btn_stay, m_btn_quit;

  REFLECT_FIELDS_FROM(Panel_QuitUnsavedTip, DialogWindow, m_btn_stay, m_btn_quit)
};

}  // namespace vessa
