#pragma once

#include <optional>
#include <string>
#include <vector>

#include "analytics/Values.h"
#include "engine/base/Math.h"
#include "framework/events/Opening.h"

namespace vessa {

struct NormalPicClickExtraData;
enum class PicViewType : std::int32_t;
namespace ServerConfigHelper {
enum class RecommendABTestType : std::int32_t;
}

// Analytics events of a picture, from appearing in a list to the finished painting
namespace StatisticsHelper {

enum class Action_LoadPicture : std::int32_t { load_picture = 32, load_picture_success };
REFLECT_ENUM(Action_LoadPicture, load_picture, load_picture_success)
void Send_LoadPicture(Action_LoadPicture action, const std::string& picName, double loadTime);

// What a player does with a picture. Each step is reported once for each picture, and "show" always before
// the others. The numbers are stored, so they can't change.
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
STATISTICS_VALUES(Scenes_ImageFunnel, gallery, daily, myPaint, feature_detail, finish_recommend,
                  banner_personalized_recommend, selected_detail)
STATISTICS_VALUES(ImageFunnel_Status, reward, nonreward)
Scenes_ImageFunnel GetScenes(PicViewType viewType);
// Reports the step together with the list in which a picture was last touched.
void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName);
void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName,
                      const NormalPicClickExtraData* extraData);
void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName, Scenes_ImageFunnel scenes,
                      ImageFunnel_Status status, const std::string& galleryName);
void SendFacebookImageEvent(Action_ImageFunnel action, const std::string& picNameID, int roomCount);

// What a player does with a collection or a picture set. Each step is reported once for each collection or
// set, except "finish_", which is reported for each finished picture. SetShownFeature() and
// SetShownSelectSet() store how the player got to the window that shows the collection or set, because
// "finish_" reports that source.
STATISTICS_VALUES(Action_FeatureFunner, show, click, start, finish_, finish_all, get_reward)
STATISTICS_VALUES(Sences_FeatureFunner, gallery, banner, popup_tip, popup_window, events, deeplink,
                  notification)
void SendFeatureFunnelStatistics(Action_FeatureFunner action, Sences_FeatureFunner sences,
                                 const std::string& featureId, int finishCount = 0);
void SetShownFeature(Sences_FeatureFunner sences);
STATISTICS_VALUES(Action_SelectSetFunner, show, click, start, finish_, finish_all)
STATISTICS_VALUES(Sences_SelectSetFunner, gallery, banner, popup_window, events, deeplink, notification)
void SendSelectSetFunnelStatistics(Action_SelectSetFunner action, Sences_SelectSetFunner sences,
                                   const std::string& id, int finishCount = 0);
void SetShownSelectSet(const std::string& id, Sences_SelectSetFunner sences);
// Reports progress of the collection and the set to which a finished picture belongs.
void SendFinishOfCollections(const std::string& picName);

STATISTICS_VALUES(Action_Act_Like_Pic, like, show, click, start, finish)
// The two functions named WithCheckInLike report only pictures that were opened from the favourites.
void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic action, const std::string& picName);
void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic action, const std::string& picName,
                                       const NormalPicClickExtraData* extraData);
void Send_Act_Like_Pic_WithoutCheck(Action_Act_Like_Pic action, const std::string& picName);

STATISTICS_VALUES(Action_Act_Category_Image, show, click, finish)
void Send_Act_Category_Image(Action_Act_Category_Image action, const std::string& galleryName,
                             const std::string& picName = {}, int index = -1);

STATISTICS_VALUES(Action_Personalized_Funnel, show, click_image, enter, click_close)
void Send_Personalized_Funnel(Action_Personalized_Funnel action, const std::string& picNameID = {});

STATISTICS_VALUES(Action_Act_Foru, refresh, click_image)
STATISTICS_VALUES(Source_Act_Foru, top, tap_here)
void Send_Act_Foru(Action_Act_Foru action, Source_Act_Foru source, int count, int scenesId = -1);
void CheckToSendForuPicClick(const NormalPicClickExtraData* itemExtraData, Vec3 itemWorldPos);
// Returns the cell of a grid with 2 columns and 5 rows over the screen: 1 is top left, 10 is bottom right.
int GetScenesIdWithScreenPos_Foru(Vec3 worldPos);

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
  delete_,
  repaint,
  click_more,
  use_frame,
  more_stories
};
inline std::span<const Enumerator> EnumeratorsOf(std::type_identity<Action_V_Detail_Page>)
{
  static constexpr Enumerator values[] = {
      {"show", 0},   {"close", 1},   {"share", 2},      {"save", 3},      {"like", 4},
      {"delete", 5}, {"repaint", 6}, {"click_more", 7}, {"use_frame", 8}, {"more_stories", 9}};
  return values;
}
STATISTICS_VALUES(Status__V_Detail_Page, finish, finished, unfinish)
STATISTICS_VALUES(Source_V_V_Detail_Page, gallery, MyPaint)
void Send_V_Detail_Page(Action_V_Detail_Page action, Status__V_Detail_Page status,
                        Source_V_V_Detail_Page source, const std::string& picName = {});

STATISTICS_VALUES(Action_V_Finish_Recommend, show_entrance, show, click_picture, finish, close, go_gallery)
STATISTICS_VALUES(Source_V_Finish_Recommend, list_platform, list_tag)
void Send_V_Finish_Recommend(Action_V_Finish_Recommend action, Source_V_Finish_Recommend source,
                             const std::string& picName = {});
void Send_V_Finish_Recommend(Action_V_Finish_Recommend action,
                             ServerConfigHelper::RecommendABTestType aBTestType,
                             const std::string& picName = {});

STATISTICS_VALUES(Type_Recommended_Share, pic, video)
void SendRecommended_Share(Type_Recommended_Share type, const std::string& picName);
void SendRecommended_PicStart(const std::string& picName);
void SendRecommended_PicFinish(const std::string& picName);
void SendRecommended_PicClick(const std::string& picName);

// Analytics events of recommended pictures. Showing and touching a picture are each reported at most once a
// day for each picture.
namespace RecomImageFunnel {
STATISTICS_VALUES(EAction, get_recommend_pic, insert_pic, show_pic, click_pic)
STATISTICS_VALUES(ESource, hot_trend, preffered)
void Send_RecomImageFunnel(EAction action, ESource source, const std::string& picName,
                           std::optional<int> number = {});
void Send_GetRecommendHotPic(int totalCount);
void Send_InsertRecommendPic(const std::vector<std::string>& picNameList);
bool IsPicActionHasSentToday(const std::string& picName, EAction action);
void CheckSend_ShowRecommendPic(const std::string& picName);
void Send_ClickRecommendPic(const std::string& picName);
}  // namespace RecomImageFunnel

}  // namespace StatisticsHelper
}  // namespace vessa
