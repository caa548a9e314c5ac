#include "app/account/Panel_AccountLogoutTip.h"

#include "account/PlayerLoginProxy.h"
#include "app/Panel_LoadingMask.h"
#include "app/PopUITaskMananger.h"
#include "app/account/Panel_LogoutConfirmTip.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "framework/events/Settings.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/UIManager.h"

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
  m_mask = Panel_LoadingMask::ShowView({.showLoading = true,
                                        .showTxt = true,
                                        .closeBtnInterval = 0,
                                        .tipStr = "Deleting... Please don't quit."});
  AccountDeletion::Begin(this, [this](AccountDeletion::Result result) { OnAnswer(result); });
}

// Title and content of the message for each AccountDeletion::Result.
static constexpr std::pair<const char*, const char*> outcomes[] = {
    {"Account Deleted", "Your account has been deleted. You're welcome back any time."},
    {"Delete Failed", "Poor network connection, please try again later."},
    {"It takes a little longer", "Your account will be deleted when you next open the game."}};

static void ShowOutcome(AccountDeletion::Result result, std::function<void()> onClosed = {})
{
  const auto& [title, content] = outcomes[int(result)];
  MessageBox::Show(UIManager::Instance(), {.okBtnOnly = true,
                                           .title = DataHelper::GetLocalizationText(title),
                                           .content = DataHelper::GetLocalizationText(content),
                                           .onAndroidOrBackClcik = onClosed,
                                           .onOkClick_later = onClosed,
                                           .autoCloseWhenClickBg = true,
                                           .showCloseBtn = false});
}

void Panel_AccountLogoutTip::QueueRefusal()
{
  PopUITaskMananger::Instance()->AddAction(PopWindowScene::Main, [](std::function<void()> done) {
    ShowOutcome(AccountDeletion::Result::Refused, std::move(done));
  });
}

void Panel_AccountLogoutTip::OnAnswer(AccountDeletion::Result result)
{
  const bool success = result == AccountDeletion::Result::Deleted;
  m_isDeleting = false;
  Panel_LoadingMask::HideView(m_mask);
  UIBridge::onAccountLogoutFinish.Raise({success});
  if (success)
    UIBridge::onAccountExit.Raise({});
  Hide();
  ShowOutcome(result);
}

}  // namespace vessa
