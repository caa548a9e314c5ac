#pragma once

#include <optional>
#include <string>

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "engine/base/Routine.h"
#include "sdk/SDKRecords.h"

namespace vessa {

enum class LoginType : std::int32_t { Google, Facebook, Apple };
enum class LoginResultType : std::int32_t { Success, Failed, Cancel };

// The account that the player is signed in to, as the phone has reported it.
struct PlayerLoginData {
  LoginPlatformType platformType = LoginPlatformType::Unknown;
  std::string userId;
  std::string userName;
  std::string portraitUrl;
};

// Signs the player in and out, and keeps the current account in memory. The account isn't saved by the game;
// each start asks the phone for it.
class PlayerLoginProxy : public VitalDataProxy {
public:
  PlayerLoginProxy() : VitalDataProxy("PlayerLoginProxy") {}
  static PlayerLoginProxy* Get();  // Returns null before the data sets are created.

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // Opens the login page of a platform. The result is reported by GameResponse::Data::onPlayerLogin.
  void Login(LoginType type);
  void Logout();
  const PlayerLoginData* GetLoginData() const { return m_loginData ? &*m_loginData : nullptr; }
  // Returns a different number after each login, or 0 if nobody is signed in. Used to ignore late answers for
  // an earlier login.
  int GetSession() const { return m_loginData ? m_session : 0; }
  // Whether the platform's login page is open or was closed less than two seconds ago
  bool IsInLoginProcessing() const;

  // Returns when the account was last written by any device; no value: unknown
  std::optional<DateTime> GetLastSyncDataTime() const { return m_lastSyncDataTime; }
  void NoteSync(std::optional<DateTime> time);

private:
  enum class LoginProcessPhase : std::int32_t { None, WillLogin, Logining };

  void AskWhoIsSignedIn();
  void OnDataInitFinish();
  void OnLoginResult(const LoginPlatformResultInfo& info);
  void OnPause(const bool& pause);
  void SignIn(const LoginPlatformResultInfo& info);

  std::optional<PlayerLoginData> m_loginData;
  int m_session = 0;
  std::optional<DateTime> m_lastSyncDataTime;
  LoginProcessPhase m_loginProcessPhase = LoginProcessPhase::None;
  std::optional<double> m_lastBackTime_FromLogin;
  Routine m_loginStateCheckRoutine;
};

namespace DataHelper {

void PlayerLogin(LoginType type);
void PlayerLogout();
bool IsPlayerLogined();
const PlayerLoginData* GetPlayerLoginData();  // null if nobody is signed in
bool CanPlayerUseAppleLogin();
std::optional<DateTime> GetPlayerLastSyncDataTime();

}  // namespace DataHelper

}  // namespace vessa
