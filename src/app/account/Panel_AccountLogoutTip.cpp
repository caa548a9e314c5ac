#include "app/account/Panel_AccountLogoutTip.h"

#include "account/AccountDeletion.h"
#include "account/PlayerLoginProxy.h"
#include "app/Panel_LoadingMask.h"
#include "app/account/Panel_LogoutConfirmTip.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "framework/events/UIBridge.h"
#include "ui/MessageBox.h"
#include "ui/UIManager.h"

namespace vessa {

void Panel_AccountLogoutTip::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Leave();
  else if (&button == m_deleteBtn.Get() && DataHelper::CheckAndSetClickGolalCD() &&
           DataHelper::IsPlayerLogined())
    Panel_LogoutConfirmTip::ShowView([self = Ref(this)] {
      if (self)
        self->DoLogout();
    });
}

void Panel_AccountLogoutTip::Leave()
{
  if (!IsLock() && !m_isDeleting)
    Hide();
}

void Panel_AccountLogoutTip::DoLogout()
{
  if (std::exchange(m_isDeleting, true))
    return;
  Panel_LoadingMask::ShowView({.showLoading = true,
                               .showTxt = true,
                               .closeBtnInterval = 0,
                               .tipStr = "Deleting... Please don't quit."});
  AccountDeletion::Begin(this, [this](bool success) { OnDeleted(success); });
}

void Panel_AccountLogoutTip::OnDeleted(bool success)
{
  using DataHelper::GetLocalizationText;
  m_isDeleting = false;
  Panel_LoadingMask::HideView();
  UIBridge::onAccountLogoutFinish.Raise({success});
  if (success)
    UIBridge::onAccountExit.Raise({});
  Hide();
  MessageBox::Show(
      UIManager::Instance(),
      {.okBtnOnly = true,
       .title = GetLocalizationText(success ? "Account Deleted" : "Delete Failed"),
       .content = GetLocalizationText(success ? "Your account has been deleted. You're welcome back any time."
                                              : "Poor network connection, please try again later."),
       .autoCloseWhenClickBg = true,
       .showCloseBtn = false});
}

}  // namespace vessa
