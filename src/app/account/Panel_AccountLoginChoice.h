#pragma once

#include "account/PlayerLoginProxy.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Lets the player choose the kind of account to sign in with.
class Panel_AccountLoginChoice : public DialogWindow {
public:
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  void SignIn(LoginType type);

  Ref<SceneObject> m_googleBtn, m_facebookBtn, m_appleBtn, m_closeBtn, m_reward;

  REFLECT_FIELDS_FROM(Panel_AccountLoginChoice, DialogWindow, m_googleBtn, m_facebookBtn, m_appleBtn,
                      m_closeBtn, m_reward)
};

}  // namespace vessa
