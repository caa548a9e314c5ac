#include "app/InnerLinkHelper.h"
#include "app/Panel_LoadingMask.h"
#include "app/account/AccountInfoComponent.h"
#include "app/account/FacebookLoginGateWindow.h"
#include "app/account/LoginSDKUIManger.h"
#include "app/account/Panel_AccountLoginChoice.h"
#include "app/account/Panel_AccountLogoutTip.h"
#include "app/account/Panel_LogoutConfirmTip.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterAccountWindows()
{
  Templates::Register<AccountInfoComponent>();
  UIManager::RegisterWindow<FacebookLoginGateWindow>();
  UIManager::RegisterWindow<Panel_AccountLoginChoice>();
  UIManager::RegisterWindow<Panel_AccountLogoutTip>();
  UIManager::RegisterWindow<Panel_LogoutConfirmTip>();
  AccountDeletion::TellRefusal.Fill(&Panel_AccountLogoutTip::QueueRefusal);
  InnerLinkHelper::Fill(BannerInnerGotoType::login_Facebook,
                        {.canOpen = [](const std::string&) { return !DataHelper::IsPlayerLogined(); },
                         .open = [](const std::string&, InnerLinkSourceType) -> BaseWindow* {
                           LoginSDKUIManger::Instance()->LoginSdk(LoginType::Facebook, {}, {});
                           // the next pop-up waits until this mask closes
                           return UIManager::Instance()->GetWindow<Panel_LoadingMask>();
                         }});
}

}  // namespace vessa
