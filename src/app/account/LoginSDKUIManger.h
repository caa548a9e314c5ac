#pragma once

#include <functional>

#include "account/PlayerLoginProxy.h"
#include "framework/Singleton.h"

namespace vessa {

struct PlayerLoginArgs;

// Signs the player in, for all buttons that offer it. "action" is called once, unless its owner is null or
// destroyed before. If the phone doesn't answer, the player can cancel.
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
  bool m_isLogining = false;  // true until the phone has answered, even if the player has cancelled
};

}  // namespace vessa
