#include "app/account/AccountInfoComponent.h"

#include "account/PlayerLoginProxy.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/widgets/Button.h"
#include "framework/events/Data.h"
#include "framework/events/Settings.h"
#include "ui/windows/MessageBox.h"

namespace vessa {

void AccountInfoComponent::OnCreated()
{
  Subscribe(m_loginBtn->Get<Button>()->onClick, &AccountInfoComponent::OnLoginClick);
  Subscribe(m_logoutBtn->Get<Button>()->onClick, &AccountInfoComponent::OnLogoutClick);
  Subscribe(GameResponse::Data::onPlayerLogin, &AccountInfoComponent::Refresh);
  Subscribe(GameResponse::Data::onPlayerNetDataSyncDateChanged, &AccountInfoComponent::Refresh);
  Subscribe(UIBridge::onAccountExit, &AccountInfoComponent::Refresh);
}

void AccountInfoComponent::OnLoginClick()
{
  if (btnHandle)
    btnHandle();
}

void AccountInfoComponent::OnLogoutClick()
{
  using DataHelper::GetLocalizationText;
  MessageBox::Show(this, {.title = GetLocalizationText("Sure to log out?"),
                          .content = GetLocalizationText("You will no longer be able to sync data."),
                          .onOkClick =
                              [] {
                                DataHelper::PlayerLogout();
                                UIBridge::onAccountExit.Raise({});
                              },
                          .autoCloseWhenClickBg = true,
                          .btnOkStrKey = "Confirm",
                          .btnNoStrKey = "Cancel"});
}

// Shows as many characters as fit into the line, followed by dots if the text was cut.
static void SubLongStrEndWithSpot(Text& field, const std::string& text)
{
  const float room = field.GetObject().GetRect().width;
  field.SetText(text);
  std::size_t length = 0;
  while (field.GetPreferredSize().x > room && room > 0) {
    length = length == 0 ? text.size() : length;
    do {
      --length;
    } while (length > 0 && (text[length] & 0xC0) == 0x80);  // never cuts inside a UTF-8 character
    field.SetText(text.substr(0, length) + "...");
    if (length == 0)
      return;
  }
}

static const char* GetIcon(LoginPlatformType platform)
{
  switch (platform) {
    case LoginPlatformType::Facebook:
      return "icon/facebook-logo-bold";
    case LoginPlatformType::Google:
      return "icon/google-logo-bold";
    case LoginPlatformType::Apple:
      return "icon/apple-logo-bold";
    default:
      return "icon/user-circle-bold";
  }
}

void AccountInfoComponent::Refresh()
{
  const PlayerLoginData* const login = DataHelper::GetPlayerLoginData();
  m_signedOut->SetActive(!login);
  m_signedIn->SetActive(login != nullptr);
  if (!login)
    return;
  m_icon->SetSprite(GetIcon(login->platformType));
  const bool isApple = login->platformType == LoginPlatformType::Apple;
  const std::string nameless =
      DataHelper::GetLocalizationText(isApple ? "Signed in with Apple" : "You are signed in");
  SubLongStrEndWithSpot(*m_name, login->userName.empty() ? nameless : login->userName);
  RefreshSyncTime();
}

void AccountInfoComponent::RefreshSyncTime()
{
  const auto time = DataHelper::GetPlayerLastSyncDataTime();
  m_sync->SetActive(time.has_value());
  if (time)
    m_time->SetText("Last Synced",
                    {time->ToString(time->Date() == DataHelper::GetDate() ? "HH:mm" : "yyyy-MM-dd")});
}

}  // namespace vessa
