#include "net/CommonParams.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "framework/ParseHelper.h"
#include "net/NetConfigDataLoader.h"
#include "sdk/SDKManager.h"

namespace vessa {

// "7.6.9.123" is sent as "7.6.9".
static std::string CutVersion(const std::string& version)
{
  std::size_t end = version.find('.');
  for (int parts = 1; parts < 3 && end != version.npos; ++parts)
    end = version.find('.', end + 1);
  return version.substr(0, end);
}

static std::string GetRegisterVersion(SDKManager& sdk)
{
  const std::string installed = sdk.NativePlayerPrefs_GetString("InstallGameVersion");
  return CutVersion(installed.empty() ? sdk.GetAppVersion() : installed);
}

static DateTime GetRegisterDate(SDKManager& sdk)
{
  const double now = Clock::DeviceTime() + Clock::UtcOffset();
  return ParseHelper::ParseStringToDateTime(sdk.NativePlayerPrefs_GetString("user_register_date"),
                                            DateTime::FromUnixSeconds(now));
}

static std::int64_t GetInstallSeconds(SDKManager& sdk)
{
  const std::int64_t milliseconds = sdk.GetInstallTime();
  return (milliseconds > 0 ? milliseconds : ParseHelper::DateTime2Timestamp(GetRegisterDate(sdk))) / 1000;
}

static void AddAttribution(HttpRequest::Fields& params)
{
  for (const auto& [name, value] : NetConfigDataLoader::GetAttribution()) {
    if (std::ranges::find(params, name, &HttpRequest::Fields::value_type::first) == params.end())
      params.emplace_back(name, value);
    else
      Log::Warning("网络请求数据中已有key: " + name);
  }
}

std::string GetApiUserId()
{
  SDKManager* const sdk = SDKManager::Instance();
  const std::string id = sdk ? sdk->GetSDKUserID() : "";
  return id.empty() ? "777777" : id;
}

HttpRequest::Fields MakeCommonParams()
{
  SDKManager* const sdk = SDKManager::Instance();
  if (!sdk)
    return {};
  const auto getNumber = [](const char* key, int fallback) {
    return std::to_string(int(Preferences::Get(key, fallback)));
  };
  HttpRequest::Fields params{
      {"os_type", "Android"},
      {"game_ver", CutVersion(sdk->GetAppVersion())},
      {"register_ver", GetRegisterVersion(*sdk)},
      {"register_date", GetRegisterDate(*sdk).ToString("yyyyMMdd")},
      {"game_date", DataHelper::GetDate().ToString("yyyyMMdd")},
      {"game_actDay", getNumber("active_day_count", 0)},
      {"group_id", getNumber("__LocalGroupId", -1)},
      {"channel", sdk->GetChannel()},
      {"user_id", GetApiUserId()},
      {"install_ts", std::to_string(GetInstallSeconds(*sdk))},
  };
  AddAttribution(params);
  return params;
}

}  // namespace vessa
