#pragma once

#include <functional>

#include "account/PlayerLoginProxy.h"
#include "framework/Singleton.h"

namespace vessa {

struct PlayerLoginArgs;

// Signs the player in, for all buttons that offer it. Each call is answered once, whatever the phone does.
class LoginSDKUIManger : public Singleton<LoginSDKUIManger> {
public:
  using Answer = std::function<void(LoginResultType)>;
  void LoginSdk(LoginType loginType, Ref<const Tracked> owner, Answer action);

private:
  void OnInit() override;
  void OnPlayerLogin(const PlayerLoginArgs& args);
  void OnLoginStart();
  void OnLoginFinsh();
  void Tell(LoginResultType result);
  static void CheckLoginSDKAward();

  Ref<const Tracked> m_owner;
  Answer m_onLoginAction;
  int m_mask = 0;
  bool m_isLogining = false;  // until the phone has answered, though the player waits no longer
};

}  // namespace vessa
