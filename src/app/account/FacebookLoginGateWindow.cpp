#include "app/account/FacebookLoginGateWindow.h"

#include "app/account/LoginSDKUIManger.h"
#include "data/DataHelper.h"

namespace vessa {

void FacebookLoginGateWindow::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void FacebookLoginGateWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get() || (&button == m_loginBtn.Get() && DataHelper::IsPlayerLogined()))
    return Hide();
  if (&button == m_loginBtn.Get() && DataHelper::CheckAndSetClickGolalCD())
    LoginSDKUIManger::Instance()->LoginSdk(LoginType::Google, this, [this](LoginResultType result) {
      if (result != LoginResultType::Cancel)
        Hide();
    });
}

}  // namespace vessa
