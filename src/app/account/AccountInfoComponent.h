#pragma once

#include <functional>

#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// The card in the settings that shows who is signed in and when the data was last synchronised.
class AccountInfoComponent : public Component {
public:
  std::function<void()> btnHandle;  // called when the player clicks the sign-in button

  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

private:
  void OnLoginClick();
  void OnLogoutClick();
  void Refresh();
  void RefreshSyncTime();

  Ref<SceneObject> m_signedOut, m_signedIn, m_loginBtn, m_logoutBtn, m_sync;
  Ref<Image> m_icon;
  Ref<Text> m_name;
  Ref<LocalizationAgent> m_time;

  REFLECT_FIELDS(AccountInfoComponent, m_signedOut, m_signedIn, m_loginBtn, m_logoutBtn, m_sync, m_icon,
                 m_name, m_time)
};

}  // namespace vessa
