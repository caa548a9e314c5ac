#include "account/PlayerLoginProxy.h"

#include "account/AccountDeletion.h"
#include "account/AccountInfoManager.h"
#include "analytics/LaunchEvents.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "framework/Ask.h"
#include "framework/GameSystem.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/tasks/RoutineRunner.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ZephTools.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char loginPlatform[] = "__LoginPlatformType";
static constexpr char lastSync[] = "__PlayerNetDataLastSyncTimestamp";

static LoginPlatformType GetStoredPlatform()
{
  const std::string stored = GamePrefs::GetString(loginPlatform);
  for (const auto known :
       {LoginPlatformType::Facebook, LoginPlatformType::Google, LoginPlatformType::Apple}) {
    if (stored == ZephTools::GetEnumName(known))
      return known;
  }
  return LoginPlatformType::Unknown;
}

PlayerLoginProxy* PlayerLoginProxy::Get()
{
  return DataSets<LocalData>::Get<PlayerLoginProxy>(LocalData::PlayerLogin);
}

void PlayerLoginProxy::Init()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &PlayerLoginProxy::OnDataInitFinish);
  GameSystem::onApplicationPauseCallbackEngine.Subscribe(this, &PlayerLoginProxy::OnPause);
  SDKManager::Instance()->onLoginResult.Subscribe(this, &PlayerLoginProxy::OnLoginResult);
}

void PlayerLoginProxy::Load()
{
  DateTime time;
  if (GameUtil::TryGetDateTimeFromTimestamp(GamePrefs::GetString(lastSync), time))
    m_lastSyncDataTime = time;
  SetDone();
}

void PlayerLoginProxy::WriteToFile()
{
  if (m_lastSyncDataTime)
    GamePrefs::SetString(lastSync, std::to_string(GameUtil::GetTimestampFromDateTime(*m_lastSyncDataTime)));
}

void PlayerLoginProxy::NoteSync(std::optional<DateTime> time)
{
  m_lastSyncDataTime = time;
  if (time)
    GameResponse::Data::onPlayerNetDataSyncDateChanged.Raise({*time});
  else
    GamePrefs::SetString(lastSync, "");
}

// Opens the platform's login page, which pauses the game. If the game isn't paused within 5 seconds, the page
// is assumed not to open.
void PlayerLoginProxy::Login(LoginType type)
{
  m_loginProcessPhase = LoginProcessPhase::WillLogin;
  m_loginStateCheckRoutine.Stop();
  m_loginStateCheckRoutine = RoutineRunner::DelayDoAction(this, 5, [this] {
    if (m_loginProcessPhase == LoginProcessPhase::WillLogin)
      m_loginProcessPhase = LoginProcessPhase::None;
  });
  constexpr LoginPlatformType platforms[] = {LoginPlatformType::Google, LoginPlatformType::Facebook,
                                             LoginPlatformType::Apple};
  SDKManager::Instance()->Login(platforms[int(type)], AccountInfoManager::collection);
}

void PlayerLoginProxy::OnPause(const bool& pause)
{
  using Phase = LoginProcessPhase;
  if (pause && m_loginProcessPhase == Phase::WillLogin)
    m_loginProcessPhase = Phase::Logining;
  if (pause)
    return;
  m_lastBackTime_FromLogin.reset();
  if (std::exchange(m_loginProcessPhase, Phase::None) == Phase::Logining)
    m_lastBackTime_FromLogin = Clock::RealTime();
}

bool PlayerLoginProxy::IsInLoginProcessing() const
{
  return m_loginProcessPhase == LoginProcessPhase::Logining ||
         (m_lastBackTime_FromLogin && Clock::RealTime() - *m_lastBackTime_FromLogin < 2);
}

static StatisticsHelper::Login_platfrom_type GetReportedPlatform(LoginPlatformType platform)
{
  using StatisticsHelper::Login_platfrom_type;
  switch (platform) {
    case LoginPlatformType::Facebook:
      return Login_platfrom_type::Facebook;
    case LoginPlatformType::Google:
      return Login_platfrom_type::Google;
    case LoginPlatformType::Apple:
      return Login_platfrom_type::Apple;
    default:
      return Login_platfrom_type::Not_login;
  }
}

static void SendPlatform(const PlayerLoginData* data)
{
  LoginPlatformType platform = LoginPlatformType::Unknown;
  if (data)
    platform = data->platformType == LoginPlatformType::Unknown ? GetStoredPlatform() : data->platformType;
  StatisticsHelper::SendUserProperty_Login_platfrom(GetReportedPlatform(platform));
}

void PlayerLoginProxy::OnLoginResult(const LoginPlatformResultInfo& info)
{
  if (info.result == LoginPlatformResult::Success) {
    GamePrefs::SetString(loginPlatform, ZephTools::GetEnumName(info.platformType));
    SignIn(info);
  } else {
    if (info.result == LoginPlatformResult::Failed && !info.failedMsg.empty())
      StatisticsHelper::Send_LoginFailed(info.platformType, info.failedMsg);
    GameResponse::Data::onPlayerLogin.Raise(
        {info.result == LoginPlatformResult::Cancel ? LoginResultType::Cancel : LoginResultType::Failed});
  }
  SendPlatform(GetLoginData());
}

void PlayerLoginProxy::SignIn(const LoginPlatformResultInfo& info)
{
  m_loginData = {info.platformType, info.userID, info.userName, info.userPortraitUrl};
  if (m_loginData->platformType == LoginPlatformType::Unknown)
    m_loginData->platformType = GetStoredPlatform();
  ++m_session;
  AccountDeletion::Withdraw();
  StatisticsHelper::SendProperty_LoginedAccountId(info.userID);
  GameResponse::Data::onPlayerLogin.Raise({LoginResultType::Success, &*m_loginData});
}

void PlayerLoginProxy::OnDataInitFinish()
{
  if (AccountDeletion::IsPending())
    AccountDeletion::Complete([] { Get()->AskWhoIsSignedIn(); });
  else
    AskWhoIsSignedIn();
}

// Restores the login of the last run, which the phone has stored.
void PlayerLoginProxy::AskWhoIsSignedIn()
{
  SDKManager::Instance()->GetUserInfo(this, [this](const LoginPlatformResultInfo& info) {
    if (!info.isKnown && !m_loginData)
      return AskWhoIsSignedIn();  // The phone hasn't answered in time.
    if (info.result == LoginPlatformResult::Success && !m_loginData)
      SignIn(info);
    SendPlatform(GetLoginData());
  });
}

void PlayerLoginProxy::Logout()
{
  if (!m_loginData)
    return;
  const LoginPlatformType platform = m_loginData->platformType;
  m_loginData.reset();
  NoteSync({});
  if (AccountDeletion::IsPending())
    return;  // The phone stays signed in, because otherwise the next start couldn't delete the account.
  SDKManager& phone = *SDKManager::Instance();
  phone.Logout(LogoutPlatformType::Firebase);
  phone.Logout(platform == LoginPlatformType::Apple    ? LogoutPlatformType::Apple
               : platform == LoginPlatformType::Google ? LogoutPlatformType::Google
                                                       : LogoutPlatformType::Facebook);
}

void DataHelper::PlayerLogin(LoginType type)
{
  if (PlayerLoginProxy* const login = PlayerLoginProxy::Get())
    login->Login(type);
}

void DataHelper::PlayerLogout()
{
  if (PlayerLoginProxy* const login = PlayerLoginProxy::Get())
    login->Logout();
}

bool DataHelper::IsPlayerLogined()
{
  return GetPlayerLoginData() != nullptr;
}

const PlayerLoginData* DataHelper::GetPlayerLoginData()
{
  return Ask(&PlayerLoginProxy::GetLoginData);
}

bool DataHelper::CanPlayerUseAppleLogin()
{
  return SDKManager::Instance()->IsAppleLoginSupport();
}

std::optional<DateTime> DataHelper::GetPlayerLastSyncDataTime()
{
  return Ask(&PlayerLoginProxy::GetLastSyncDataTime);
}

}  // namespace vessa
