#pragma once

#include "account/AccountDeletion.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Deletes the player's account, with all that belongs to it.
class Panel_AccountLogoutTip : public DialogWindow {
public:
  // For what was asked for in an earlier run: as soon as no other pop-up shows.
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
