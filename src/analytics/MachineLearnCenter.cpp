#include "analytics/MachineLearnCenter.h"

#include <algorithm>

#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/base/Format.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/NetUrl.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char kMLRetentionKey[] = "ML_RETENTION";
static constexpr char RetentionUrlPath[] =
    "/v1/predit/projects/pellora_vessa/users/{0}/retention?regist_date={1}";

void MachineLearnCenter::OnInit()
{
  Subscribe(GameResponse::Common::onDataInitFinish, &MachineLearnCenter::Ask);
  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &MachineLearnCenter::Ask);
}

static bool IsFinal(const std::string& state)
{
  return state == "yes" || state == "due" || state == "no" || state == "unKnown";
}

MLReturnState MachineLearnCenter::ParseResult(const std::string& body)
{
  const auto parts = ParseHelper::Split(body, ':');
  std::string state = parts.size() < 2 ? "" : std::string(parts[1]);
  std::erase_if(state, [](char letter) { return letter == '}' || letter == '"'; });
  for (const MLReturnState known :
       {MLReturnState::yes, MLReturnState::no, MLReturnState::waiting, MLReturnState::due}) {
    if (state == ZephTools::GetEnumName(known))
      return known;
  }
  return MLReturnState::unKnown;
}

void MachineLearnCenter::Ask()
{
  const std::string userId = SDKManager::Instance()->GetSDKUserID();
  DateTime registered;
  if (IsFinal(GamePrefs::GetString(kMLRetentionKey)) || userId.empty() ||
      !GlobalData::TryGetRegisterDateTime(registered))
    return;
  const std::string url = NetUrl::WithScheme(Settings::Get("retention-host")) +
                          Format(RetentionUrlPath, UrlEncode(userId), registered.ToString("yyyyMMdd"));
  HttpClient::Send(this, HttpRequest::Get(url), [userId](const HttpAnswer& answer) {
    const MLReturnState state = answer ? ParseResult(answer.body) : MLReturnState::error;
    if (state == MLReturnState::yes)
      SDKManager::Instance()->SendFlurryEvent("u_retention_new", JsonValue::Object{{"e_object", userId}});
    GamePrefs::SetString(kMLRetentionKey, ZephTools::GetEnumName(state));
  });
}

}  // namespace vessa
