#pragma once

#include <optional>
#include <string>

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "engine/base/Routine.h"
#include "sdk/SDKRecords.h"

namespace vessa {

struct DataInitFinishArgs;

enum class LoginType : std::int32_t { Google, Facebook, Apple };
enum class LoginResultType : std::int32_t { Success, Failed, Cancel };

struct PlayerLoginData {
  LoginPlatformType platformType = LoginPlatformType::Unknown;
  std::string userId;
  std::string userName;
  std::string portraitUrl;
};

// Who has signed in. Each start asks the phone again.
class PlayerLoginProxy : public VitalDataProxy {
public:
  PlayerLoginProxy() : VitalDataProxy("PlayerLoginProxy") {}
  static PlayerLoginProxy* Get();  // null before its data set was made

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // The result comes as GameResponse::Data::onPlayerLogin.
  void Login(LoginType type);
  void Logout();
  const PlayerLoginData* GetLoginData() const { return m_loginData ? &*m_loginData : nullptr; }
  // Another number each time that somebody signs in; 0: nobody. Late answers are checked against it.
  int GetSession() const { return m_loginData ? m_session : 0; }
  // Whether the platform's own page is open, or was two seconds ago.
  bool IsInLoginProcessing() const;

  // When the account was last written, here or on another device.
  std::optional<DateTime> GetLastSyncDataTime() const { return m_lastSyncDataTime; }
  void NoteSync(std::optional<DateTime> time);

private:
  enum class LoginProcessPhase : std::int32_t { None, WillLogin, Logining };

  void AskWhoIsSignedIn();
  void OnDataInitFinish(const DataInitFinishArgs& args);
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
const PlayerLoginData* GetPlayerLoginData();  // null: nobody has signed in
bool CanPlayerUseAppleLogin();
std::optional<DateTime> GetPlayerLastSyncDataTime();

}  // namespace DataHelper

}  // namespace vessa
