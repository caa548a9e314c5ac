#include "app/account/LoginSDKUIManger.h"

#include "analytics/LaunchEvents.h"
#include "app/Panel_LoadingMask.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/files/Files.h"
#include "framework/events/Data.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

void LoginSDKUIManger::OnInit()
{
  GameResponse::Data::onPlayerLogin.Subscribe(this, &LoginSDKUIManger::OnPlayerLogin);
}

void LoginSDKUIManger::LoginSdk(LoginType loginType, Ref<const Tracked> owner, Answer action)
{
  Tell(LoginResultType::Cancel);  // ends the previous request, if there is one
  m_owner = std::move(owner);
  m_onLoginAction = std::move(action);
  m_isLogining = true;
  OnLoginStart();
  DataHelper::PlayerLogin(loginType);
}

void LoginSDKUIManger::OnLoginStart()
{
  Panel_LoadingMask::HideView(m_mask);
  const auto cancel = [] { Instance()->Tell(LoginResultType::Cancel); };
  m_mask = Panel_LoadingMask::ShowView(
      {.showLoading = true, .showTxt = true, .closeBtnInterval = 6, .onClose = cancel});
}

void LoginSDKUIManger::OnLoginFinsh()
{
  Panel_LoadingMask::HideView(m_mask);
}

void LoginSDKUIManger::Tell(LoginResultType result)
{
  if (const Answer action = std::exchange(m_onLoginAction, nullptr); action && m_owner)
    action(result);
}

void LoginSDKUIManger::OnPlayerLogin(const PlayerLoginArgs& args)
{
  if (!std::exchange(m_isLogining, false))
    return;
  OnLoginFinsh();
  if (args.resultType == LoginResultType::Failed)
    Panel_CommonTipView::ShowView("Failed to Sign in");
  if (args.resultType == LoginResultType::Success) {
    const auto platform = args.loginData ? args.loginData->platformType : LoginPlatformType::Unknown;
    StatisticsHelper::Send_Login(platform);
    StatisticsHelper::SendRecommended_Login(platform);
  }
  Tell(args.resultType);
  if (args.resultType == LoginResultType::Success)
    CheckLoginSDKAward();
}

// Gives a reward for the first sign-in. The reward and the flag that prevents a second one are saved
// together.
void LoginSDKUIManger::CheckLoginSDKAward()
{
  constexpr int hints = 2;
  const Files::Together together;
  if (GamePrefs::GetBool(GamePrefsKey::HasGetLoginSDKAward))
    return;
  const bool isPaid = DataHelper::AddPropCount(hints, PropType::Hint, PropChangedReason::LoginSDKReward,
                                               {.opensRewardWindow = true, .savesAtOnce = true});
  if (!isPaid)
    return;
  GamePrefs::SetBool(GamePrefsKey::HasGetLoginSDKAward, true);
  GamePrefs::Save();
}

}  // namespace vessa
