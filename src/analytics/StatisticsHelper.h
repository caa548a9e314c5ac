#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Json.h"
#include "framework/Engine.h"
#include "framework/events/Opening.h"

namespace vessa {

struct NormalPicClickExtraData;

// Names of event parameters and of a few events, exactly as they are sent to analytics.
enum class StatisticsBaseEvent : std::int32_t {
  e_action,
  e_source,
  e_result,
  e_status,
  e_state,
  e_object,
  e_type,
  e_scenes,
  e_number,
  e_group_number,
  e_retention_days,
  e_play_days,
  e_amount,
  e_bucket,
  e_source_network,
  e_source_adgroup,
  e_source_creative,
  e_source_campaign,
  e_cell_number,
  e_progress,
  e_cell_count,
  e_inapp_scenes,
  ad_type,
  ad_unitid,
  code,
  message,
  adloadfailureinfo,
  mediatednetworkerrorcode,
  mediatednetworkerrormessage,
  from,
  fb_content_type,
  fb_content_id,
  fb_currency,
  fb_description,
  fb_mobile_content_view,
  fb_mobile_add_to_wishlist,
  fb_mobile_add_to_cart,
  e_flip_activity_bonustimes,
  e_flip_activity_canceltimes,
  e_count,
  e_checkin_id,
  e_reward,
  e_level
};
REFLECT_ENUM(StatisticsBaseEvent, e_action, e_source, e_result, e_status, e_state, e_object, e_type, e_scenes,
             e_number, e_group_number, e_retention_days, e_play_days, e_amount, e_bucket, e_source_network,
             e_source_adgroup, e_source_creative, e_source_campaign, e_cell_number, e_progress, e_cell_count,
             e_inapp_scenes, ad_type, ad_unitid, code, message, adloadfailureinfo, mediatednetworkerrorcode,
             mediatednetworkerrormessage, from, fb_content_type, fb_content_id, fb_currency, fb_description,
             fb_mobile_content_view, fb_mobile_add_to_wishlist, fb_mobile_add_to_cart,
             e_flip_activity_bonustimes, e_flip_activity_canceltimes, e_count, e_checkin_id, e_reward,
             e_level)

// Functions that send analytics events. The headers whose names end with "Events" have one function for each
// event, grouped by subject. Main thread only.
namespace StatisticsHelper {

// Parameters in the order in which they are sent. Null values are left out.
using Parameters = std::vector<std::pair<StatisticsBaseEvent, JsonValue>>;

// Sends an event. isAddDaysInfo: whether AddDaysInfo() adds its parameters. An event without any parameter
// isn't sent.
void Send(const std::string& eventName, const Parameters& eventDic, bool isAddDaysInfo = true);
// Adds the player's test group, the days since the first start and the days with play. Called directly only
// for events that don't use Parameters.
void AddDaysInfo(JsonValue::Object& sent);
void SendFacebookEvent(const std::string& eventName, double valueToSum, const Parameters& eventDic);
// Sends one of the standard events that analytics services define.
void SendRecommendedEvent(const std::string& eventName, const JsonValue& dict = {});

// Stores which picture was touched last and in which list (data; null if unknown). Events about pictures and
// ads report that list.
void SetPicExtraDataForImageFunner(std::shared_ptr<NormalPicClickExtraData> data, std::string picName);
const std::shared_ptr<NormalPicClickExtraData>& GetPicExtraDataForImageFunner();
const std::string& GetPicNameForImageFunner();

}  // namespace StatisticsHelper
}  // namespace vessa
