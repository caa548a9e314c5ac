#include "analytics/PictureEvents.h"

#include <algorithm>

#include "analytics/Parameters.h"
#include "config/ServerConfigHelper.h"
#include "data/DataHelper.h"
#include "engine/Log.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/UIBridge.h"
#include "ui/GameUtilUI.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

// What goes out once for each picture waits for the record of what was sent.
void Send_LoadPicture(Action_LoadPicture, const std::string&, double) {}
void Send_ImageFunnel(Action_ImageFunnel, const std::string&) {}
void Send_ImageFunnel(Action_ImageFunnel, const std::string&, const NormalPicClickExtraData*) {}
void Send_ImageFunnel(Action_ImageFunnel, const std::string&, Scenes_ImageFunnel, ImageFunnel_Status,
                      const std::string&)
{
}
void SendFeatureFunnelStatistics(Action_FeatureFunner, Sences_FeatureFunner, const std::string&, int) {}
void SendSelectSetFunnelStatistics(Action_SelectSetFunner, Sences_SelectSetFunner, const std::string&, int) {}
void SetShownFeature(Sences_FeatureFunner) {}
void SetShownSelectSet(const std::string&, Sences_SelectSetFunner) {}

Scenes_ImageFunnel GetScenes(PicViewType viewType)
{
  switch (viewType) {
    case PicViewType::Daily:
      return Scenes_ImageFunnel::daily;
    case PicViewType::MyPaint:
      return Scenes_ImageFunnel::myPaint;
    case PicViewType::Featured2:
      return Scenes_ImageFunnel::feature_detail;
    case PicViewType::Recommend:
      return Scenes_ImageFunnel::finish_recommend;
    case PicViewType::PersonalRecommend:
      return Scenes_ImageFunnel::banner_personalized_recommend;
    case PicViewType::PictureSet:
      return Scenes_ImageFunnel::selected_detail;
    default:
      return Scenes_ImageFunnel::gallery;
  }
}

void SendFacebookImageEvent(Action_ImageFunnel action, const std::string& picNameID, int roomCount)
{
  using enum Action_ImageFunnel;
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  const bool isKept = action == share || action == save;
  if (!picture || (!isKept && action != finish && action != enter))
    return;
  const StatisticsBaseEvent event = isKept             ? fb_mobile_add_to_wishlist
                                    : action == finish ? fb_mobile_add_to_cart
                                                       : fb_mobile_content_view;
  SendFacebookEvent(Name(event), roomCount,
                    {{fb_content_id, picNameID},
                     {fb_content_type, picture->GetClassName()},
                     {fb_description, picture->GetTags()},
                     {fb_currency, "USD"}});
}

// Favourites

void Send_Act_Like_Pic_WithoutCheck(Action_Act_Like_Pic action, const std::string& picName)
{
  if (!picName.empty())
    Send("act_like_pic", {{e_action, Name(action)},
                          {e_object, picName},
                          {e_number, DataHelper::GetTime().ToString("yyyyMMdd")}});
}

void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic action, const std::string& picName)
{
  Send_Act_Like_Pic_WithCheckInLike(action, picName, GetPicExtraDataForImageFunner().get());
}

void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic action, const std::string& picName,
                                       const NormalPicClickExtraData* extraData)
{
  if (extraData && extraData->viewType == PicViewType::MyPaint && ScreenOpeners::GetWorksWindow() &&
      ScreenOpeners::GetWorksTag() == PaintTagType::favorite)
    Send_Act_Like_Pic_WithoutCheck(action, picName);
}

// Lists

void Send_Act_Category_Image(Action_Act_Category_Image action, const std::string& galleryName,
                             const std::string& picName, int index)
{
  if (galleryName.empty())
    return Log::Warning("galleryName is null when send act_category_image");
  Send("act_category_image", {{e_action, Name(action)},
                              {e_scenes, galleryName},
                              {e_object, IfAny(picName)},
                              {e_number, IfNotNegative(index)}});
}

void Send_Personalized_Funnel(Action_Personalized_Funnel action, const std::string& picNameID)
{
  Send("act_personalized_funnel", {{e_action, Name(action)}, {e_object, IfAny(picNameID)}});
}

void Send_Act_Foru(Action_Act_Foru action, Source_Act_Foru source, int count, int scenesId)
{
  const bool isRefresh = action == Action_Act_Foru::refresh;
  Send("act_foru", {{e_action, Name(action)},
                    {e_scenes, If(!isRefresh, std::to_string(scenesId))},
                    {e_source, If(isRefresh, Name(source))},
                    {e_number, If(isRefresh, count)}});
}

void CheckToSendForuPicClick(const NormalPicClickExtraData* itemExtraData, Vec3 itemWorldPos)
{
  if (itemExtraData && itemExtraData->windowAgent &&
      itemExtraData->windowAgent->GetPicViewType() == PicViewType::Gallery &&
      itemExtraData->galleryName == "For you")
    Send_Act_Foru(Action_Act_Foru::click_image, Source_Act_Foru::top, -1,
                  GetScenesIdWithScreenPos_Foru(itemWorldPos));
}

int GetScenesIdWithScreenPos_Foru(Vec3 worldPos)
{
  const Vec2 screen = GameUtil::GetScreenSize();
  if (screen.x <= 0 || screen.y <= 0)
    return -1;
  const Vec2 position = GameUtil::TransformUIWorldPos_To_ScreenPos(worldPos);
  const int row = int(std::clamp(position.y, 0.0f, screen.y - 1) / (screen.y / 5));  // from the bottom
  return 10 - 2 * row - (position.x < screen.x / 2 ? 1 : 0);
}

void Send_Preload(const std::string& picName, Action_Preload action, Source_Preload source, int second)
{
  Send("act_pre_load",
       {{e_object, picName}, {e_action, Name(action)}, {e_source, Name(source)}, {e_number, second}});
}

void Send_ContinuePic(Action_ContinuePic action)
{
  Send("act_unfinished_pic_notify", {{e_action, Name(action)}});
}

// Large view and finish

void Send_V_Detail_Page(Action_V_Detail_Page action, Status__V_Detail_Page status,
                        Source_V_V_Detail_Page source, const std::string& picName)
{
  Send("v_detail_page", {{e_action, Name(action)},
                         {e_status, Name(status)},
                         {e_source, Name(source)},
                         {e_object, IfAny(picName)}});
}

void Send_V_Finish_Recommend(Action_V_Finish_Recommend action, Source_V_Finish_Recommend source,
                             const std::string& picName)
{
  Send("v_finish_recommend",
       {{e_action, Name(action)}, {e_scenes, Name(source)}, {e_object, IfAny(picName)}});
}

void Send_V_Finish_Recommend(Action_V_Finish_Recommend action,
                             ServerConfigHelper::RecommendABTestType aBTestType, const std::string& picName)
{
  using enum ServerConfigHelper::RecommendABTestType;
  if (aBTestType == B)
    Send_V_Finish_Recommend(action, Source_V_Finish_Recommend::list_platform, picName);
  else if (aBTestType == C)
    Send_V_Finish_Recommend(action, Source_V_Finish_Recommend::list_tag, picName);
  else
    Log::Warning("with ABType:" + Name(aBTestType) + " send 'v_finish_recommend' failed!");
}

// Standard events

static void SendStandardEvent(const char* event, const char* key, const std::string& picName)
{
  if (!picName.empty())
    SendRecommendedEvent(event, JsonValue::Object{{key, picName}});
}

void SendRecommended_Share(Type_Recommended_Share type, const std::string& picName)
{
  SendRecommendedEvent("share", JsonValue::Object{{"content_type", Name(type)}, {"item_id", picName}});
}

void SendRecommended_PicStart(const std::string& picName)
{
  SendStandardEvent("level_start", "level_name", picName);
}

void SendRecommended_PicFinish(const std::string& picName)
{
  SendStandardEvent("level_end", "level_name", picName);
}

void SendRecommended_PicClick(const std::string& picName)
{
  SendStandardEvent("select_content", "item_id", picName);
}

// Recommended pictures

namespace RecomImageFunnel {

void Send_RecomImageFunnel(EAction action, ESource source, const std::string& picName,
                           std::optional<int> number)
{
  Send("act_pic_recommend", {{e_action, Name(action)},
                             {e_source, Name(source)},
                             {e_object, IfAny(picName)},
                             {e_number, IfGiven(number)}});
}

void Send_GetRecommendHotPic(int totalCount)
{
  Send_RecomImageFunnel(EAction::get_recommend_pic, ESource::hot_trend, {}, totalCount);
}

void Send_InsertRecommendPic(const std::vector<std::string>& picNameList)
{
  for (const std::string& picName : picNameList)
    Send_RecomImageFunnel(EAction::insert_pic, ESource::hot_trend, picName);
}

bool IsPicActionHasSentToday(const std::string&, EAction)
{
  return false;
}

void CheckSend_ShowRecommendPic(const std::string&) {}
void Send_ClickRecommendPic(const std::string&) {}

}  // namespace RecomImageFunnel

}  // namespace vessa::StatisticsHelper
