#include "analytics/LaunchEvents.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper {

void Send_AppFirstLaunch(Action_AppFirstLaunch) {}
Source_AppLaunch Get_Source_AppLaunch_ByEnterType(int)
{
  return Source_AppLaunch::other;
}
void Send_AppLaunch(Action_AppLaunch, Source_AppLaunch, std::int64_t) {}
void Send_AppUpdate(const std::string&, const std::string&) {}
void Send_U_Ca_Color() {}
void Send_Player_Snapshot() {}
void Send_Login(LoginPlatformType) {}
void Send_AutoShowLogin(int) {}
void Send_LoginFailed(LoginPlatformType, const std::string&) {}
void SendRecommended_Login(LoginPlatformType) {}
void SendUserProperty_Login_platfrom(Login_platfrom_type) {}
void SendProperty_LoginedAccountId(const std::string&) {}
void SendProperty_GroupId(int) {}
void SendProperty_GroupIdSource(const std::string&) {}
void SendProperty_HintCount(int) {}
void SendProperty_VideoTokenCount(int) {}
void SendProperty_BucketCount(int) {}
void SendProperty_FinishPicCount(int) {}
void SendProperty_Achievement_Num(int) {}
void SendProperty_DarkModeStatus(bool, bool) {}
void SendProperty_PushState(const std::string&) {}
void SendProperty_ShadowEffect(int) {}
void SendProperty_Category_Settings(std::span<const int>) {}
void SendProperty_HideColoredPicStatus(bool) {}
void SendProperty_BlockCount(int) {}
void SendProperty_LikedCount(int) {}
void SendProperty_GraphVersion(const std::string&) {}
void SendProperty_ForuTagSelectionn(const std::string&) {}
void SendProperty_DeviceLevel(int) {}

}  // namespace vessa::StatisticsHelper
