/*
 * Turns what players do with pictures, collections and picture sets into named analytics events
 * with parameters. Funnel steps are looked up in a stored record, sent, and then recorded; a
 * missing "show" is sent before another step. Where the player came from is read from the picture
 * touched last, or from the values kept by SetShownFeature() and SetShownSelectSet(), which
 * therefore have to be set before a finish is reported. Recommended pictures have a separate
 * record for the current day. Other events, such as those for Facebook or the detail page, keep no
 * record.
 */
#include "analytics/PictureEvents.h"

#include <algorithm>
#include <cmath>

#include "analytics/Parameters.h"
#include "analytics/StatisticsDataProxy.h"
#include "data/DataHelper.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/AppConst.h"
#include "framework/Ask.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetGalleryRecomHotDataProxy.h"
#include "net/NetSelectSetConfig.h"
#include "paint/PaintSetting.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

// An unknown picture name gives a default JsonValue, so the load event still goes out for a
// picture without data.
static JsonValue GetSelfType(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  return picture ? JsonValue(Name(picture->GetPicSelfType())) : JsonValue();
}

void Send_LoadPicture(Action_LoadPicture action, const std::string& picName, double loadTime)
{
  // The image funnel uses the same record: it stores the numbers 1 to 11, and loading stores 32
  // and 33. The two enums must never overlap, or a loaded picture would look as if a painting step
  // had already been sent.
  if (DataHelper::IsExistPictureStatisticsAction(picName, int(action)))
    return;
  // The load time goes only with load_picture_success; for load_picture the argument has no
  // effect.
  Send("act_load_picture",
       {{e_action, Name(action)},
        {e_object, picName},
        {e_type, GetSelfType(picName)},
        {e_number, If(action == Action_LoadPicture::load_picture_success, Format("{0}", loadTime))}});
  DataHelper::RecordPictureStatisticsAction(picName, int(action));
}

// Adds the painting time and the number of hints and buckets used.
static void AddEffort(Parameters& parameters, const std::string& picName)
{
  const MyPictureInfo* const work = DataHelper::GetMyPic(picName);
  // Without saved work or painting time, all three values are left out together.
  if (!work || work->totalPaintTime <= 0)
    return;
  // The time is rounded to the nearest whole number, not cut off: a time of 90.6 with 2 hints and
  // 0 buckets gives "91", "2" and "0".
  parameters.emplace_back(e_number, std::to_string(std::lrint(work->totalPaintTime)));
  parameters.emplace_back(e_amount, std::to_string(work->totalUsedHintCount));
  parameters.emplace_back(e_bucket, std::to_string(work->totalUsedBucketCount));
}

// Sends one step unless the picture's record already has it. This includes finish, so finishing
// the same picture again sends nothing, unlike "finish_" in SendOnce().
static void Send_ImageFunnel_Action(Action_ImageFunnel action, const std::string& picName,
                                    Scenes_ImageFunnel scenes, ImageFunnel_Status status,
                                    const std::string& source)
{
  if (DataHelper::IsExistPictureStatisticsAction(picName, int(action)))
    return;
  // A picture without data still gets its event; only the type falls back to a default JsonValue.
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  Parameters parameters{
      {e_action, Name(action)},  {e_object, picName},
      {e_scenes, Name(scenes)},  {e_status, Name(status)},
      {e_source, IfAny(source)}, {e_type, picture ? JsonValue(picture->GetClassName()) : JsonValue()}};
  if (action == Action_ImageFunnel::finish)
    AddEffort(parameters, picName);
  if (action == Action_ImageFunnel::finish || action == Action_ImageFunnel::unfinish) {
    // The counters are read at the moment of sending, so finish and unfinish have to be reported
    // before the counters change for another picture.
    const PaintSetting& setting = PaintSetting::Get();
    parameters.emplace_back(e_flip_activity_bonustimes, setting.currentGameClickPaintCount);
    parameters.emplace_back(e_flip_activity_canceltimes, setting.currentGameCancelClickPaintCount);
  }
  Send("act_image_funnel", parameters);
  DataHelper::RecordPictureStatisticsAction(picName, int(action));
}

void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName, Scenes_ImageFunnel scenes,
                      ImageFunnel_Status status, const std::string& galleryName)
{
  // The name is the key in the record, so pictures without a name would all share one entry.
  if (picName.empty())
    return;
  // The gallery name counts as the source only in the gallery scene. With the scene daily, for
  // example, a given galleryName is dropped.
  const std::string source = scenes == Scenes_ImageFunnel::gallery ? galleryName : "";
  // The added "show" gets the same scene, status and source as the step itself. If enter is the
  // first step of a picture, show and enter are sent; a later start sends only start, because show
  // is then in the record.
  if (action != Action_ImageFunnel::show)
    Send_ImageFunnel_Action(Action_ImageFunnel::show, picName, scenes, status, source);
  Send_ImageFunnel_Action(action, picName, scenes, status, source);
}

void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName)
{
  // The data of the last touch can be null, which the overload below accepts.
  Send_ImageFunnel(action, picName, GetPicExtraDataForImageFunner().get());
}

void Send_ImageFunnel(Action_ImageFunnel action, const std::string& picName,
                      const NormalPicClickExtraData* extraData)
{
  // Default data stands in for a null extraData, so the step is still reported and the lines below
  // need no null checks.
  const NormalPicClickExtraData nowhere;
  const NormalPicClickExtraData& data = extraData ? *extraData : nowhere;
  // Any unlock type other than notLock is reported as reward.
  const bool isLocked = data.unlockData.unlockType != PictureUnlockData::UnlockType::notLock;
  Send_ImageFunnel(action, picName, GetScenes(data.viewType),
                   isLocked ? ImageFunnel_Status::reward : ImageFunnel_Status::nonreward, data.galleryName);
}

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
    // View types without a case of their own count as gallery. As a result, Send_ImageFunnel()
    // also reports the gallery name as their source.
    default:
      return Scenes_ImageFunnel::gallery;
  }
}

// Doesn't look at the record of sent steps, so each call with a known picture and one of the four
// accepted steps sends an event.
void SendFacebookImageEvent(Action_ImageFunnel action, const std::string& picNameID, int roomCount)
{
  using enum Action_ImageFunnel;
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  // Sharing and saving are reported as the same event, so they are tested together.
  const bool isKept = action == share || action == save;
  if (!picture || (!isKept && action != finish && action != enter))
    return;
  // The last branch stands for enter alone, because the check above has turned away the other
  // steps. A step newly let through there needs its own branch here, or it would be reported as a
  // content view.
  const StatisticsBaseEvent event = isKept             ? fb_mobile_add_to_wishlist
                                    : action == finish ? fb_mobile_add_to_cart
                                                       : fb_mobile_content_view;
  SendFacebookEvent(Name(event), roomCount,
                    {{fb_content_id, picNameID},
                     {fb_content_type, picture->GetClassName()},
                     {fb_description, picture->GetTags()},
                     {fb_currency, "USD"}});
}

// Returns the name under which a step is reported. "finish_" is followed by the number of finished pictures.
template <class Action>
static std::string GetStepName(Action action, int finishCount)
{
  // With a finishCount of 3, "finish_" becomes "finish_3"; with 0 it stays "finish_". Other steps
  // ignore the count, so the same count can be passed along when SendOnce() adds "show".
  return Name(action) +
         (action == Action::finish_ && finishCount > 0 ? std::to_string(finishCount) : std::string());
}

// Sends a step and records it, so that it is sent only once; "finish_" is sent each time. Before any other
// step, "show" is sent.
template <class Action, class SendStep>
static void SendOnce(Action action, const std::string& id, bool (*isSent)(const std::string&, int),
                     void (*record)(const std::string&, int), SendStep send)
{
  // The ID is the key in the record, so a step without one could not be told apart from those of
  // other collections or sets.
  if (id.empty())
    return;
  // The number of the enum value is what gets looked up and stored. Values that are already in use
  // must keep their numbers, or stored steps would be taken for different ones.
  const auto sendOnce = [&](Action step) {
    if (step != Action::finish_ && isSent(id, int(step)))
      return;
    // The step is passed on instead of the action, because this code also runs for the added
    // "show".
    send(step);
    if (step != Action::finish_)
      record(id, int(step));
  };
  // For a new ID, a first "finish_" sends show and then "finish_". The next one sends only
  // "finish_", since show is recorded by then.
  if (action != Action::show)
    sendOnce(Action::show);
  sendOnce(action);
}

void SendFeatureFunnelStatistics(Action_FeatureFunner action, Sences_FeatureFunner sences,
                                 const std::string& featureId, int finishCount)
{
  // The lambda holds the source and the count, so an added "show" is reported with the same source
  // as the step that caused it.
  SendOnce(
      action, featureId, &DataHelper::IsExistFeatureStatisticsAction,
      &DataHelper::RecordFeatureStatisticsAction, [&](Action_FeatureFunner step) {
        Send("act_feature_funnel",
             {{e_action, GetStepName(step, finishCount)}, {e_object, featureId}, {e_scenes, Name(sences)}});
      });
}

void SendSelectSetFunnelStatistics(Action_SelectSetFunner action, Sences_SelectSetFunner sences,
                                   const std::string& id, int finishCount)
{
  // Works like the collection funnel but with its own record, so an ID that occurs in both doesn't
  // hide steps of the other.
  SendOnce(action, id, &DataHelper::IsExistSelectSetStatisticsAction,
           &DataHelper::RecordSelectSetStatisticsAction, [&](Action_SelectSetFunner step) {
             Send("act_selected_funnel",
                  {{e_action, GetStepName(step, finishCount)}, {e_scenes, Name(sences)}, {e_object, id}});
           });
}

// The picture set that was opened last, and from where.
struct ShownSelectSet {
  // Needed to find the set's configuration when a picture is finished, because the picture's name
  // alone isn't used to look up the set.
  std::string id;
  Sences_SelectSetFunner sences{};
};
// Only the source is kept here; the collection's ID is found through the finished picture by
// DataHelper::GetPicFeatureId().
static PerRun<Sences_FeatureFunner> shownFeature;
static PerRun<ShownSelectSet> shownSelectSet;
static PerRun<Tracked> loadingFeatures;

void SetShownFeature(Sences_FeatureFunner sences)
{
  *shownFeature = sences;
}

void SetShownSelectSet(const std::string& id, Sences_SelectSetFunner sences)
{
  *shownSelectSet = {id, sences};
}

static void SendFinishOfFeature(const std::string& featureId, Sences_FeatureFunner source)
{
  using enum Action_FeatureFunner;
  // x is compared with y to detect completion: progress of 3 out of 8 sends "finish_3", and 8 out
  // of 8 sends "finish_8" followed by finish_all.
  const Vec2Int progress =
      NetDataHelper::GetFeatureFinishProgress(NetDataHelper::GetNetFeatureConfig(featureId), false);
  SendFeatureFunnelStatistics(finish_, source, featureId, progress.x);
  // An empty collection has progress 0 out of 0, which would pass as complete without the test for
  // at least 1. SendOnce() records finish_all, so finishing another picture of a complete
  // collection doesn't send it again.
  if (progress.y >= 1 && progress.x == progress.y)
    SendFeatureFunnelStatistics(finish_all, source, featureId);
}

// Reports progress of a picture set, but only if the picture was opened from that set.
static void SendFinishOfSelectSet(const std::string& picName)
{
  using enum Action_SelectSetFunner;
  const auto& touch = GetPicExtraDataForImageFunner();
  const auto* const config = NetDataHelper::GetSelectSetConfig(shownSelectSet->id);
  // The stored set may have been opened long before this picture. The last touch must therefore
  // come from a set and name this very picture, and the set must still have a configuration.
  if (!touch || touch->viewType != PicViewType::PictureSet || GetPicNameForImageFunner() != picName ||
      !config)
    return;
  const Vec2Int progress = NetDataHelper::GetSelectSetFinishProgress(config, false);
  SendSelectSetFunnelStatistics(finish_, shownSelectSet->sences, config->id, progress.x);
  // As for collections, a set with 0 out of 0 pictures isn't complete.
  if (progress.y >= 1 && progress.x == progress.y)
    SendSelectSetFunnelStatistics(finish_all, shownSelectSet->sences, config->id);
}

void SendFinishOfCollections(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  if (!picture)
    return;
  // Progress can only be counted with the collection's configuration. If it has to be loaded
  // first, the callback keeps copies of the ID and the source, because another collection may be
  // shown before loading ends.
  const std::string featureId = DataHelper::GetPicFeatureId(picName);
  if (NetDataHelper::GetNetFeatureConfig(featureId))
    SendFinishOfFeature(featureId, *shownFeature);
  else if (!featureId.empty())  // The picture is in an older collection that isn't loaded yet.
    NetConfigDataLoadHelper::LoadTargetFeatureConfig(
        &*loadingFeatures, featureId,
        [featureId, source = *shownFeature](NetLoadResponseType) { SendFinishOfFeature(featureId, source); });
  // A picture can count for both a collection and a set. This part doesn't wait for the
  // collection's configuration to load.
  SendFinishOfSelectSet(picName);
}

void Send_Act_Like_Pic_WithoutCheck(Action_Act_Like_Pic action, const std::string& picName)
{
  // The number is the current day, written as year, month and day without separators.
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
  // Null data sends nothing here, unlike in Send_ImageFunnel(). The view type alone isn't enough,
  // because the works window has other tabs than the favourites; the window must exist before its
  // tab is asked for.
  if (extraData && extraData->viewType == PicViewType::MyPaint && ScreenOpeners::GetWorksWindow() &&
      ScreenOpeners::GetWorksTag() == PaintTagType::favorite)
    Send_Act_Like_Pic_WithoutCheck(action, picName);
}

void Send_Act_Category_Image(Action_Act_Category_Image action, const std::string& galleryName,
                             const std::string& picName, int index)
{
  // The gallery name is the scene of this event, so nothing is sent without it. The picture name
  // and index are optional.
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
  // The two actions use different parameters: refresh reports the source and count, click_image
  // only the screen cell. Arguments that belong to the other action are ignored.
  const bool isRefresh = action == Action_Act_Foru::refresh;
  Send("act_foru", {{e_action, Name(action)},
                    {e_scenes, If(!isRefresh, std::to_string(scenesId))},
                    {e_source, If(isRefresh, Name(source))},
                    {e_number, If(isRefresh, count)}});
}

void CheckToSendForuPicClick(const NormalPicClickExtraData* itemExtraData, Vec3 itemWorldPos)
{
  // Only touches in the gallery view and in the "For you" class count. The source top and the
  // count -1 passed below merely fill the parameters, since click_image doesn't report them.
  if (itemExtraData && itemExtraData->windowAgent &&
      itemExtraData->windowAgent->GetPicViewType() == PicViewType::Gallery &&
      itemExtraData->galleryName == AppConst::kForyouPicClass)
    Send_Act_Foru(Action_Act_Foru::click_image, Source_Act_Foru::top, -1,
                  GetScenesIdWithScreenPos_Foru(itemWorldPos));
}

int GetScenesIdWithScreenPos_Foru(Vec3 worldPos)
{
  const Vec2 screen = GameUtil::GetScreenSize();
  // Avoids dividing by zero below; -1 means that there is no cell.
  if (screen.x <= 0 || screen.y <= 0)
    return -1;
  const Vec2 position = GameUtil::TransformUIWorldPos_To_ScreenPos(worldPos);
  // row 0 is at the bottom of the screen
  const int row = int(std::clamp(position.y, 0.0f, screen.y - 1) / (screen.y / 5));
  // On a screen of 1000 by 2000, the point (200, 1900) is in row 4 and gives 10 - 8 - 1 = 1, the
  // top left cell. The point (700, 100) is in row 0 and gives 10. A point exactly in the middle
  // belongs to the right column.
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
  // Only the test groups B and C have a matching source. Other groups log a warning and send no
  // event.
  if (aBTestType == B)
    Send_V_Finish_Recommend(action, Source_V_Finish_Recommend::list_platform, picName);
  else if (aBTestType == C)
    Send_V_Finish_Recommend(action, Source_V_Finish_Recommend::list_tag, picName);
  else
    Log::Warning("with ABType:" + Name(aBTestType) + " send 'v_finish_recommend' failed!");
}

static void SendStandardEvent(const char* event, const char* key, const std::string& picName)
{
  // An empty name is dropped without a warning, so starts, finishes and clicks without a picture
  // aren't reported.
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
  // Sends a single event with the total; the picture name stays empty because the event concerns
  // the whole list.
  Send_RecomImageFunnel(EAction::get_recommend_pic, ESource::hot_trend, {}, totalCount);
}

void Send_InsertRecommendPic(const std::vector<std::string>& picNameList)
{
  // Sends one event for each entry and doesn't go through SendOnceToday(), so repeated names or
  // calls are reported again.
  for (const std::string& picName : picNameList)
    Send_RecomImageFunnel(EAction::insert_pic, ESource::hot_trend, picName);
}

bool IsPicActionHasSentToday(const std::string& picName, EAction action)
{
  return Ask(&NetGalleryRecomHotDataProxy::IsPicActionHasTriggeredToday, picName, int(action));
}

static void SendOnceToday(const std::string& picName, EAction action)
{
  // The check and the record use the same name and action number, so showing and clicking a
  // picture are limited separately.
  if (picName.empty() || IsPicActionHasSentToday(picName, action))
    return;
  Send_RecomImageFunnel(action, ESource::hot_trend, picName);
  // Recorded only after sending. If there is no proxy, the event has gone out but nothing is
  // stored.
  if (auto* const recommended = NetGalleryRecomHotDataProxy::Get())
    recommended->RecordPicAction(picName, int(action));
}

void CheckSend_ShowRecommendPic(const std::string& picName)
{
  SendOnceToday(picName, EAction::show_pic);
}

void Send_ClickRecommendPic(const std::string& picName)
{
  SendOnceToday(picName, EAction::click_pic);
}

}  // namespace RecomImageFunnel

}  // namespace vessa::StatisticsHelper
