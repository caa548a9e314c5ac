#include "analytics/LaunchEvents.h"

#include <cmath>

#include "analytics/CampaignManager.h"
#include "analytics/Parameters.h"
#include "analytics/ReportedState.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "net/ServerRecords.h"
#include "sdk/SDKManager.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

void Send_AppFirstLaunch(Action_AppFirstLaunch action)
{
  Send("act_first_open", {{e_action, Name(action)}});
}

Source_AppLaunch Get_Source_AppLaunch_ByEnterType(int enterType)
{
  using enum Source_AppLaunch;
  static constexpr Source_AppLaunch sources[] = {local_notify,        other,    firebase_notify,
                                                 local_notify_reboot, deeplink, cms_notify};
  return enterType >= 0 && enterType < int(std::size(sources)) ? sources[enterType] : other;
}

// Returns the name of the source. If a push message of the server has opened the game, the message's ID and
// time are appended.
static std::string GetSourceText(Source_AppLaunch source)
{
  std::string text = Name(source);
  SDKManager* const sdk = SDKManager::Instance();
  if (sdk && (source == Source_AppLaunch::firebase_notify || source == Source_AppLaunch::cms_notify)) {
    for (const char* key : {"notify_id", "notify_time"}) {
      if (const std::string value = sdk->TryGetAppPushLaunchParam(key); !value.empty())
        text += "_" + value;
    }
  }
  return text;
}

static JsonValue ToMegabytes(std::int64_t bytes)
{
  return std::nearbyint(double(bytes) / (1 << 20) * 100) / 100;
}

void Send_AppLaunch(Action_AppLaunch action, Source_AppLaunch source, std::int64_t storageSpace)
{
  Send("act_app_launch", {{e_action, Name(action)},
                          {e_source, GetSourceText(source)},
                          {e_status, std::to_string(GlobalData::appLaunchDailyCount)},
                          {e_amount, If(storageSpace != -1, ToMegabytes(storageSpace))}});
}

void SendAdLoad()
{
  Send("act_app_launch", {{e_action, "load_ad"}});
}

void Send_AppUpdate(const std::string& oldVersion, const std::string& newVersion)
{
  Send("act_update", {{e_action, "update"}, {e_source, oldVersion}, {e_result, newVersion}});
}

void Send_U_Ca_Color()
{
  Send("u_ca_color", {});
}

void Send_Player_Snapshot()
{
  SDKManager* const sdk = SDKManager::Instance();
  if (!sdk)
    return;
  const auto count = [](const DataHelper::Names* names) { return names ? int(names->size()) : 0; };
  const auto pet = ReportedState::GetPetState().value_or(ReportedState::PetState());
  const auto season = ReportedState::GetSeasonState().value_or(ReportedState::SeasonState());
  JsonValue::Object sent;
  if (const auto login = ReportedState::GetLoginState()) {
    sent.push_back({"firebase_u_id", login->userId});
    sent.push_back({"login_platform", Name(login->platform)});
  }
  const DateTime now = DateTime::FromUnixSeconds(Clock::DeviceTime() + Clock::UtcOffset());
  sent.insert(sent.end(), {{"e_count", int(GlobalData::appLaunchDailyCount)},
                           {"u_hint_count", DataHelper::GetPropCount(PropType::Hint)},
                           {"u_video_token_count", DataHelper::GetPropCount(PropType::VideoToken)},
                           {"u_bucket_count", DataHelper::GetPropCount(PropType::Bucket)},
                           {"u_colored_count", DataHelper::GetAllFinishPicCount()},
                           {"u_block_count", count(DataHelper::GetDislikePicList())},
                           {"u_liked_count", count(DataHelper::GetAllMyFavouritePic())},
                           {"pet_details_count", pet.GetOwnClothCount()},
                           {"u_collection_flower", season.warehouseFlowers},
                           {"u_collection_trophy", season.warehouseCups},
                           {"u_notification_state", sdk->GetPushState() ? "on" : "off"},
                           {"local_time", now.ToString("yyyy-MM-dd HH:mm:ss")}});
  AddDaysInfo(sent);
  sdk->SendFlurryEvent("v_snapshot_log", sent);
}

void Send_Act_Campaign_Pic(Action_Campaign_Pic action)
{
  const CampaignManager& campaign = *CampaignManager::Instance();
  Send("act_campaign_pic", {{e_action, Name(action)},
                            {e_source_network, campaign.GetNetWorkKey()},
                            {e_source_adgroup, campaign.GetAdGroupKey()},
                            {e_source_creative, campaign.GetCreativeKey()},
                            {e_source_campaign, campaign.GetCampaignKey()}});
}

void Send_Login(LoginPlatformType platformType)
{
  Send("act_login", {{e_action, "login"}, {e_result, Name(platformType)}});
}

void Send_AutoShowLogin(int retentionDay)
{
  Send("act_login", {{e_action, "pop_tips"}, {e_scenes, retentionDay}});
}

void Send_LoginFailed(LoginPlatformType platformType, const std::string& failedMsg)
{
  if (!failedMsg.empty())
    Send("LoginFailed", {{e_type, Name(platformType)}, {e_object, failedMsg}});
}

void SendRecommended_Login(LoginPlatformType platformType)
{
  SendRecommendedEvent("login", JsonValue::Object{{"method", Name(platformType)}});
}

static void SendProperty(const char* key, const std::string& value)
{
  if (SDKManager* const sdk = SDKManager::Instance())
    sdk->SendProperty(key, value, SDKPropertyType::SetUserProperty);
}

static void SendProperty(const char* key, int value)
{
  SendProperty(key, std::to_string(value));
}

void SendUserProperty_Login_platfrom(Login_platfrom_type platfrom_Type)
{
  SendProperty("u_login_platform", Name(platfrom_Type));
}
void SendProperty_LoginedAccountId(const std::string& userID)
{
  SendProperty("u_firebase_account_id", userID);
}
void SendProperty_GroupId(int groupId)
{
  SendProperty("u_group_number", groupId);
}
void SendProperty_GroupIdSource(const std::string& source)
{
  SendProperty("u_groupid_source", source);
}
void SendProperty_HintCount(int count)
{
  SendProperty("u_hint_count", count);
}
void SendProperty_VideoTokenCount(int count)
{
  SendProperty("u_video_token_count", count);
}
void SendProperty_BucketCount(int count)
{
  SendProperty("u_bucket_count", count);
}
void SendProperty_FinishPicCount(int count)
{
  SendProperty("u_colored_count", count);
}
void SendProperty_Achievement_Num(int count)
{
  SendProperty("u_achievement_num", count);
}
void SendProperty_DarkModeStatus(bool isFollowSys, bool isDarkMode)
{
  SendProperty("u_dark_mode", isFollowSys ? "automatic" : isDarkMode ? "dark" : "normal");
}
void SendProperty_PushState(const std::string& state)
{
  SendProperty("u_notification_state", state);
}
void SendProperty_ShadowEffect(int index)
{
  SendProperty("u_shadow_effect", index);
}
void SendProperty_Category_Settings(std::span<const int> classIds)
{
  std::string text;
  for (const int id : classIds)
    text += (text.empty() ? "" : ",") + std::to_string(id);
  if (!text.empty())
    SendProperty("u_category_settings", text);
}
void SendProperty_HideColoredPicStatus(bool isHide)
{
  SendProperty("u_hide_coloredpic_status", isHide ? "hide" : "unhide");
}
void SendProperty_BlockCount(int count)
{
  SendProperty("u_block_count", count);
}
void SendProperty_LikedCount(int count)
{
  SendProperty("u_liked_count", count);
}
void SendProperty_GraphVersion(const std::string& ver)
{
  SendProperty("u_graph_ver", ver);
}
void SendProperty_ForuTagSelectionn(const std::string& tag)
{
  SendProperty("u_foru_tag_selection", tag);
}
void SendProperty_InstallCampaignInfo(const TempData_UserInstallCampaignInfo& campaignInfo)
{
  SendProperty("u_install_campaign", campaignInfo.installCampaign);
  SendProperty("u_install_network", campaignInfo.installSource);
  SendProperty("u_install_creative", campaignInfo.installCreativeId);
}
void SendProperty_DeviceLevel(int deviceLevel)
{
  SendProperty("u_device_level", deviceLevel);
}

}  // namespace vessa::StatisticsHelper
