#pragma once

#include <string>

#include "analytics/Values.h"

// Analytics events of ads: from the attempt to show an ad to its end, errors, and earnings
namespace vessa::StatisticsHelper {

STATISTICS_VALUES(Action_ShowAd, try_to_show, show, show_failed, show_success, click, close)
STATISTICS_VALUES(Object_ShowAd, reward, inter, inner_video)
STATISTICS_VALUES(Scenes_ShowAd, unlock_pic, enter_pic, exit_color, finish_color, click_hint,
                  remove_waterMark, hint_pop, hint_finish, click_watermark, warm_boot, activity_key,
                  activity_pic, activity_objects, paint_bucket, sign_14, christmas_checkin, valentine_checkin,
                  season_flip_collectAll, season_flip_token, activity_common)
STATISTICS_VALUES(InApp_Scenes_ShowAd, gallery, daily, mypainting_inprogress, mypainting_like,
                  finish_recommend, banner_personalized_recommend, other)
// Returns the list from which the current picture was opened, or "other" if that is unknown.
InApp_Scenes_ShowAd Get_Current_InApp_Scenes_Show();
void Send_ShowAd(const std::string& picName, Action_ShowAd action, Object_ShowAd object, Scenes_ShowAd scene,
                 const std::string& videoName = {});
void Send_ShowAd(const std::string& picName, Action_ShowAd action, Object_ShowAd object, Scenes_ShowAd scene,
                 InApp_Scenes_ShowAd inApp_Scenes, const std::string& videoName);

// Sets the picture that is reported together with ad earnings: the open picture, or the one for which the
// last ad was played. Empty: none.
void SetAdPicName(const std::string& picName);
const std::string& GetAdPicName();

STATISTICS_VALUES(AdsLoadingFail_AdType, rv, iv, banner)
// A failure to load or play an ad, as the phone describes it.
struct AdFailure {
  AdsLoadingFail_AdType adType{};
  std::string adId;
  int code = 0;
  std::string errorMessage;
  std::string adloadfailureInfo;
  int mediatedErrorCode = 0;
  std::string mediatedErrorMessage;
};
void Send_Ads_LoadingFail(const AdFailure& failure);
void Send_Ads_PlayFail(const AdFailure& failure, const std::string& scene);

void Send_Ads_Revdata(const std::string& adformat, const std::string& adUnitId, const std::string& network,
                      double revenue, const std::string& picName, int count);
void Send_Ad_Impression(const std::string& adformat, const std::string& network, double revenue);
void Send_Total_AdRevenue(double number);
void Send_AdRevenue(const std::string& eventName);
void Send_Act_Ad_Stragety(const std::string& applyList, const std::string& installNetwork,
                          const std::string& installCampaign);

STATISTICS_VALUES(Action_VideoTokenConfirm, show, use, watch_ad, cancel)
void Send_VideoTokenConfirm(Action_VideoTokenConfirm action, const std::string& picName);

STATISTICS_VALUES(Action_Purchase_Guide, show, close, click_watch_video)
STATISTICS_VALUES(Type_Purchase_Guide, first_guide, no_ads_guide)
void Send_Purchase_Guide(Type_Purchase_Guide type, Action_Purchase_Guide action);

}  // namespace vessa::StatisticsHelper
