#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Whoever leaves now loses what the phone refuses to save. By whatever way he leaves, this asks him first,
// and it lies above all else.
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
