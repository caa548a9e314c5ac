#include "analytics/AdEvents.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper {

InApp_Scenes_ShowAd Get_Current_InApp_Scenes_Show()
{
  return InApp_Scenes_ShowAd::other;
}
void Send_ShowAd(const std::string&, Action_ShowAd, Object_ShowAd, Scenes_ShowAd, const std::string&) {}
void Send_ShowAd(const std::string&, Action_ShowAd, Object_ShowAd, Scenes_ShowAd, InApp_Scenes_ShowAd,
                 const std::string&)
{
}
void Send_Ads_LoadingFail(const AdFailure&) {}
void Send_Ads_PlayFail(const AdFailure&, const std::string&) {}
void Send_Ads_Revdata(const std::string&, const std::string&, const std::string&, double, const std::string&,
                      int)
{
}
void Send_Ad_Impression(const std::string&, const std::string&, double) {}
void Send_Total_AdRevenue(double) {}
void Send_AdRevenue(const std::string&) {}
void Send_Act_Ad_Stragety(const std::string&, const std::string&, const std::string&) {}
void Send_VideoTokenConfirm(Action_VideoTokenConfirm, const std::string&) {}
void Send_Purchase_Guide(Type_Purchase_Guide, Action_Purchase_Guide) {}

}  // namespace vessa::StatisticsHelper
