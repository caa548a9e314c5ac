#include "analytics/AdEvents.h"

#include "analytics/Liquidity.h"
#include "analytics/Parameters.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/PerRun.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "sdk/SDKManager.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

static InApp_Scenes_ShowAd GetSceneOfWorks()
{
  using enum InApp_Scenes_ShowAd;
  if (!ScreenOpeners::GetWorksWindow())
    return other;
  const PaintTagType tag = ScreenOpeners::GetWorksTag();
  return tag == PaintTagType::favorite    ? mypainting_like
         : tag == PaintTagType::notFinish ? mypainting_inprogress
                                          : other;
}

InApp_Scenes_ShowAd Get_Current_InApp_Scenes_Show()
{
  using enum InApp_Scenes_ShowAd;
  const auto& click = GetPicExtraDataForImageFunner();
  if (!click)
    return other;
  switch (click->viewType) {
    case PicViewType::Gallery:
      return gallery;
    case PicViewType::Daily:
      return daily;
    case PicViewType::Recommend:
      return finish_recommend;
    case PicViewType::PersonalRecommend:
      return banner_personalized_recommend;
    case PicViewType::MyPaint:
      return GetSceneOfWorks();
    default:
      return other;
  }
}

void Send_ShowAd(const std::string& picName, Action_ShowAd action, Object_ShowAd object, Scenes_ShowAd scene,
                 const std::string& videoName)
{
  Send_ShowAd(picName, action, object, scene, Get_Current_InApp_Scenes_Show(), videoName);
}

void Send_ShowAd(const std::string& picName, Action_ShowAd action, Object_ShowAd object, Scenes_ShowAd scene,
                 InApp_Scenes_ShowAd inApp_Scenes, const std::string& videoName)
{
  if (action == Action_ShowAd::try_to_show)
    Liquidity::AdTryShow();
  Send("ad_show_rate", {{e_source, IfAny(picName)},
                        {e_action, Name(action)},
                        {e_object, Name(object)},
                        {e_scenes, Name(scene)},
                        {e_inapp_scenes, Name(inApp_Scenes)},
                        {e_result, IfAny(videoName)}});
}

static PerRun<std::string> adPicName;

void SetAdPicName(const std::string& picName)
{
  *adPicName = picName;
}

const std::string& GetAdPicName()
{
  return *adPicName;
}

static std::string OrSpace(const std::string& text)
{
  return text.empty() ? " " : text;
}

static Parameters Describe(const AdFailure& failure)
{
  return {{ad_type, Name(failure.adType)},
          {ad_unitid, failure.adId},
          {code, std::to_string(failure.code)},
          {message, IfAny(failure.errorMessage)},
          {adloadfailureinfo, OrSpace(failure.adloadfailureInfo)},
          {mediatednetworkerrorcode, std::to_string(failure.mediatedErrorCode)},
          {mediatednetworkerrormessage, OrSpace(failure.mediatedErrorMessage)}};
}

void Send_Ads_LoadingFail(const AdFailure& failure)
{
  Send("ads_loadingfail", Describe(failure));
}

void Send_Ads_PlayFail(const AdFailure& failure, const std::string& scene)
{
  Parameters parameters = Describe(failure);
  parameters.emplace_back(from, scene);
  Send("ads_showfail", parameters);
}

// Sends an event about ad earnings. Unlike Send(), it doesn't add the parameters of AddDaysInfo().
static void SendPlain(const std::string& eventName, const JsonValue::Object& parameters)
{
  if (SDKManager* const sdk = SDKManager::Instance())
    sdk->SendFlurryEvent(eventName, parameters);
}

void Send_Ads_Revdata(const std::string& adformat, const std::string& adUnitId, const std::string& network,
                      double revenue, const std::string& picName, int count)
{
  JsonValue::Object sent{{"adunit_format", adformat},
                         {"adunit_id", adUnitId},
                         {"network_name", network},
                         {"publisher_revenue", revenue}};
  if (count > 0)
    sent.push_back({"e_amount", count});
  if (!picName.empty())
    sent.push_back({"e_object", picName});
  if (const auto& click = GetPicExtraDataForImageFunner())
    sent.push_back({"e_source", click->galleryName});
  SendPlain("ads_revdata", sent);
}

void Send_Ad_Impression(const std::string& adformat, const std::string& network, double revenue)
{
  SDKManager* const sdk = SDKManager::Instance();
  if (!sdk)
    return;
  sdk->SendFirebaseEvent("ad_impression", JsonValue::Object{{"ad_platform", "appLovin"},
                                                            {"ad_format", adformat},
                                                            {"ad_source", network},
                                                            {"currency", "USD"},
                                                            {"value", revenue}});
  SendFacebookEvent("AdImpression", revenue, {{fb_currency, "USD"}});
}

void Send_Total_AdRevenue(double number)
{
  SendPlain("total_adrev", {{"value", number}, {"currency", "USD"}});
}

void Send_AdRevenue(const std::string& eventName)
{
  Send(eventName, {});
}

void Send_Act_Ad_Stragety(const std::string& applyList, const std::string& installNetwork,
                          const std::string& installCampaign)
{
  JsonValue::Object sent{{"e_action", applyList},
                         {"network", installNetwork},
                         {"campaign", installCampaign},
                         {"country", std::string(GlobalData::CountryCode)},
                         {"color_count", DataHelper::GetAllMyPicCount()}};
  AddDaysInfo(sent);
  SendPlain("act_ad_strategy", sent);
}

void Send_VideoTokenConfirm(Action_VideoTokenConfirm action, const std::string& picName)
{
  Send("v_ad_token_use_confirm", {{e_action, Name(action)}, {e_object, picName}});
}

void Send_Purchase_Guide(Type_Purchase_Guide type, Action_Purchase_Guide action)
{
  Send("v_purchase_guide", {{e_action, Name(action)}, {e_type, Name(type)}});
}

}  // namespace vessa::StatisticsHelper
