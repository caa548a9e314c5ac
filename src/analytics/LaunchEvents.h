#pragma once

#include <span>
#include <string>

#include "analytics/Values.h"

namespace vessa {

struct TempData_UserInstallCampaignInfo;
enum class LoginPlatformType : std::int32_t;

// Analytics events of starting the game and signing in, and properties of the player
namespace StatisticsHelper {

STATISTICS_VALUES(Action_AppFirstLaunch, first_open, first_open_success)
void Send_AppFirstLaunch(Action_AppFirstLaunch action);

STATISTICS_VALUES(Action_AppLaunch, app_launch, launch_success)
STATISTICS_VALUES(Source_AppLaunch, deeplink, firebase_notify, cms_notify, local_notify, local_notify_reboot,
                  other)
Source_AppLaunch Get_Source_AppLaunch_ByEnterType(int enterType);
void Send_AppLaunch(Action_AppLaunch action, Source_AppLaunch source, std::int64_t storageSpace = -1);
void SendAdLoad();
void Send_AppUpdate(const std::string& oldVersion, const std::string& newVersion);
void Send_U_Ca_Color();
void Send_Player_Snapshot();
STATISTICS_VALUES(Action_Campaign_Pic, get_campaign_info)
void Send_Act_Campaign_Pic(Action_Campaign_Pic action);

void Send_Login(LoginPlatformType platformType);
void Send_AutoShowLogin(int retentionDay);
void Send_LoginFailed(LoginPlatformType platformType, const std::string& failedMsg);
void SendRecommended_Login(LoginPlatformType platformType);

STATISTICS_VALUES(Login_platfrom_type, Facebook, Google, Apple, Not_login)
void SendUserProperty_Login_platfrom(Login_platfrom_type platfrom_Type);
void SendProperty_LoginedAccountId(const std::string& userID);
void SendProperty_GroupId(int groupId);
void SendProperty_GroupIdSource(const std::string& source);
void SendProperty_HintCount(int count);
void SendProperty_VideoTokenCount(int count);
void SendProperty_BucketCount(int count);
void SendProperty_FinishPicCount(int count);
void SendProperty_Achievement_Num(int count);
void SendProperty_DarkModeStatus(bool isFollowSys, bool isDarkMode);
void SendProperty_PushState(const std::string& state);  // state is "on" or "off".
void SendProperty_ShadowEffect(int index);
void SendProperty_Category_Settings(std::span<const int> classIds);
void SendProperty_HideColoredPicStatus(bool isHide);
void SendProperty_BlockCount(int count);
void SendProperty_LikedCount(int count);
void SendProperty_GraphVersion(const std::string& ver);
void SendProperty_ForuTagSelectionn(const std::string& tag);
void SendProperty_InstallCampaignInfo(const TempData_UserInstallCampaignInfo& campaignInfo);
void SendProperty_DeviceLevel(int deviceLevel);

}  // namespace StatisticsHelper
}  // namespace vessa
