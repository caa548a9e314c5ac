#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Offers to sign in after a certain number of finished pictures.
class FacebookLoginGateWindow : public DialogWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }

private:
  Ref<SceneObject> m_loginBtn, m_closeBtn;

  REFLECT_FIELDS_FROM(FacebookLoginGateWindow, DialogWindow, m_loginBtn, m_closeBtn)
};

}  // namespace vessa
