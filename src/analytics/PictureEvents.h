#pragma once

#include <string>

#include "analytics/Values.h"
#include "engine/Math.h"

namespace vessa {

struct NormalPicClickExtraData;
namespace ServerConfigHelper {
enum class RecommendABTestType : std::int32_t;
}

// What happens to a picture on its way from a list to a finished painting.
namespace StatisticsHelper {

enum class Action_LoadPicture : std::int32_t { load_picture = 32, load_picture_success };
REFLECT_ENUM(Action_LoadPicture, load_picture, load_picture_success)
void Send_LoadPicture(Action_LoadPicture action, const std::string& picName, double loadTime);

enum class Action_ImageFunnel : std::int32_t {
  show = 1,
  click,
  enter,
  start,
  finish,
  share,
  save,
  quit,
  unfinish,
  like,
  more_stories
};
REFLECT_ENUM(Action_ImageFunnel, show, click, enter, start, finish, share, save, quit, unfinish, like,
             more_stories)
void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName);
void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName,
                      const NormalPicClickExtraData* extraData);
void SendFacebookImageEvent(Action_ImageFunnel action, const std::string& picNameID, int roomCount);

STATISTICS_VALUES(Action_FeatureFunner, show, click, start, finish_, finish_all, get_reward)
STATISTICS_VALUES(Sences_FeatureFunner, gallery, banner, popup_tip, popup_window, events, deeplink,
                  notification)
void Send_FeatureFunnel_Action(Action_FeatureFunner action, Sences_FeatureFunner sences,
                               const std::string& featureId, int finishCount = 0);

STATISTICS_VALUES(Action_SelectSetFunner, show, click, start, finish_, finish_all)
STATISTICS_VALUES(Sences_SelectSetFunner, gallery, banner, popup_window, events, deeplink, notification)
void SendSelectSetFunnelStatistics(Action_SelectSetFunner action, Sences_SelectSetFunner sences,
                                   const std::string& id, int finishCount = 0);

STATISTICS_VALUES(Action_Act_Like_Pic, like, show, click, start, finish)
void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic action, const std::string& picName);
void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic action, const std::string& picName,
                                       const NormalPicClickExtraData* extraData);

STATISTICS_VALUES(Action_Act_Category_Image, show, click, finish)
void Send_Act_Category_Image(Action_Act_Category_Image action, const std::string& galleryName,
                             const std::string& picName = {}, int index = -1);

STATISTICS_VALUES(Action_Personalized_Funnel, show, click_image, enter, click_close)
void Send_Personalized_Funnel(Action_Personalized_Funnel action, const std::string& picNameID = {});

STATISTICS_VALUES(Action_Act_Foru, refresh, click_image)
STATISTICS_VALUES(Source_Act_Foru, top, tap_here)
void Send_Act_Foru(Action_Act_Foru action, Source_Act_Foru source, int count, int scenesId = -1);
void CheckToSendForuPicClick(const NormalPicClickExtraData* itemExtraData, Vec3 itemWorldPos);

STATISTICS_VALUES(Action_Preload, pre_load_start, pre_load_success)
STATISTICS_VALUES(Source_Preload, gallery, daily)
void Send_Preload(const std::string& picName, Action_Preload action, Source_Preload source, int second);

STATISTICS_VALUES(Action_ContinuePic, show, click)
void Send_ContinuePic(Action_ContinuePic action);

enum class Action_V_Detail_Page : std::int32_t {
  show,
  close,
  share,
  save,
  like,
  delete_,  // goes out as "delete"
  repaint,
  click_more,
  use_frame,
  more_stories
};
STATISTICS_VALUES(Status__V_Detail_Page, finish, finished, unfinish)
STATISTICS_VALUES(Source_V_V_Detail_Page, gallery, MyPaint)
void Send_V_Detail_Page(Action_V_Detail_Page action, Status__V_Detail_Page status,
                        Source_V_V_Detail_Page source, const std::string& picName = {});

STATISTICS_VALUES(Action_V_Finish_Recommend, show_entrance, show, click_picture, finish, close, go_gallery)
void Send_V_Finish_Recommend(Action_V_Finish_Recommend action,
                             ServerConfigHelper::RecommendABTestType aBTestType,
                             const std::string& picName = {});

STATISTICS_VALUES(Type_Recommended_Share, pic, video)
void SendRecommended_Share(Type_Recommended_Share type, const std::string& picName);
void SendRecommended_PicStart(const std::string& picName);
void SendRecommended_PicFinish(const std::string& picName);
void SendRecommended_PicClick(const std::string& picName);

namespace RecomImageFunnel {
STATISTICS_VALUES(EAction, get_recommend_pic, insert_pic, show_pic, click_pic)
void Send_ClickRecommendPic(const std::string& picName);
}  // namespace RecomImageFunnel

}  // namespace StatisticsHelper
}  // namespace vessa
