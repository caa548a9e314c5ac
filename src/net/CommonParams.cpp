#include "net/CommonParams.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "framework/Ask.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetConfigDataLoader.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

namespace vessa {

// Shortens "7.6.9.123" to "7.6.9".
static std::string CutVersion(const std::string& version)
{
  std::size_t end = version.find('.');
  for (int parts = 1; parts < 3 && end != version.npos; ++parts)
    end = version.find('.', end + 1);
  return version.substr(0, end);
}

static DateTime GetRegisterDate()
{
  DateTime date;
  GlobalData::TryGetRegisterDateTime(date);
  return date;
}

static std::int64_t GetInstallSeconds(SDKManager& sdk)
{
  const std::int64_t milliseconds = sdk.GetInstallTime();
  return (milliseconds > 0 ? milliseconds : ParseHelper::DateTime2Timestamp(GetRegisterDate())) / 1000;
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
  const std::string id = Ask(&SDKManager::GetSDKUserID);
  return id.empty() ? Settings::Get("unknown-user-id") : id;
}

HttpRequest::Fields MakeCommonParams()
{
  SDKManager* const sdk = SDKManager::Instance();
  if (!sdk)
    return {};
  const std::string installed = GlobalData::InstallGameVersion;
  HttpRequest::Fields params{
      {"os_type", GameUtil::GetPlatformForServer()},
      {"game_ver", CutVersion(sdk->GetAppVersion())},
      {"register_ver", CutVersion(installed.empty() ? sdk->GetAppVersion() : installed)},
      {"register_date", GetRegisterDate().ToString("yyyyMMdd")},
      {"game_date", DataHelper::GetDate().ToString("yyyyMMdd")},
      {"game_actDay", std::to_string(GlobalData::activeDayCount)},
      {"group_id", std::to_string(GlobalData::UserGroupId)},
      {"channel", sdk->GetChannel()},
      {"user_id", GetApiUserId()},
      {"install_ts", std::to_string(GetInstallSeconds(*sdk))},
  };
  AddAttribution(params);
  return params;
}

}  // namespace vessa
