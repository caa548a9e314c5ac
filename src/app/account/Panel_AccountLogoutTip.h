#pragma once

#include "account/AccountDeletion.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Lets the player delete his account with all its data.
class Panel_AccountLogoutTip : public DialogWindow {
public:
  // Tells the player that the deletion of his account, which he requested in an earlier run, was refused. The
  // message waits for its turn among the main window's pop-ups.
  static void QueueRefusal();

  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Leave(); }

private:
  void Leave();
  void DoLogout();
  void OnAnswer(AccountDeletion::Result result);

  Ref<SceneObject> m_closeBtn, m_deleteBtn;
  int m_mask = 0;
  bool m_isDeleting = false;

  REFLECT_FIELDS_FROM(Panel_AccountLogoutTip, DialogWindow, m_closeBtn, m_deleteBtn)
};

}  // namespace vessa
