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

// The keys of what events tell. Their names go out as they stand.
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

// What is reported, one operation for each event. The events stand by family in the other headers of this
// folder. Any of them may be called at any time on the main thread.
namespace StatisticsHelper {

// In the order in which they are sent; a null value is left out.
using Parameters = std::vector<std::pair<StatisticsBaseEvent, JsonValue>>;

// With the player's group and days, if that is wanted. An event without any parameter is not sent.
void Send(const std::string& eventName, const Parameters& eventDic, bool isAddDaysInfo = true);
void AddDaysInfo(JsonValue::Object& sent);  // for events whose parameters have other names
void SendFacebookEvent(const std::string& eventName, double valueToSum, const Parameters& eventDic);
// One of the standard events of analytics services.
void SendRecommendedEvent(const std::string& eventName, const JsonValue& dict = {});

// The picture item that was touched last, and where; null: none. Picture and ad events tell of it.
void SetPicExtraDataForImageFunner(std::shared_ptr<NormalPicClickExtraData> data, std::string picName);
const std::shared_ptr<NormalPicClickExtraData>& GetPicExtraDataForImageFunner();
const std::string& GetPicNameForImageFunner();

}  // namespace StatisticsHelper
}  // namespace vessa
