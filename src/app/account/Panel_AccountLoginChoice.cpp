#include "app/account/Panel_AccountLoginChoice.h"

#include "app/account/LoginSDKUIManger.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"

namespace vessa {

void Panel_AccountLoginChoice::OnBeforeShow(UIWindowContextData*)
{
  m_appleBtn->SetActive(DataHelper::CanPlayerUseAppleLogin());
  m_reward->SetActive(!GamePrefs::GetBool(GamePrefsKey::HasGetLoginSDKAward));
}

void Panel_AccountLoginChoice::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
  else if (&button == m_googleBtn.Get())
    SignIn(LoginType::Google);
  else if (&button == m_facebookBtn.Get())
    SignIn(LoginType::Facebook);
  else if (&button == m_appleBtn.Get())
    SignIn(LoginType::Apple);
}

// The window stays open if the player cancels, so that he can choose another account.
void Panel_AccountLoginChoice::SignIn(LoginType type)
{
  if (!DataHelper::CheckAndSetClickGolalCD())
    return;
  LoginSDKUIManger::Instance()->LoginSdk(type, this, [this](LoginResultType result) {
    if (result != LoginResultType::Cancel)
      Hide();
  });
}

}  // namespace vessa
