#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Asks for confirmation before the player's account is deleted.
class Panel_LogoutConfirmTip : public DialogWindow {
public:
  static BaseWindow* ShowView(std::function<void()> delHandle);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData*) override { m_delHandle = nullptr; }
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  Ref<SceneObject> m_okBtn, m_noBtn, m_closeBtn;
  std::function<void()> m_delHandle;

  REFLECT_FIELDS_FROM(Panel_LogoutConfirmTip, DialogWindow, m_okBtn, m_noBtn, m_closeBtn)
};

}  // namespace vessa
