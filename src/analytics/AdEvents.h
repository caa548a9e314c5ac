#pragma once

#include <string>

#include "analytics/Values.h"

// Ads, from the wish to show one to its end.
namespace vessa::StatisticsHelper {

STATISTICS_VALUES(Action_ShowAd, try_to_show, show, show_failed, show_success, click, close)
STATISTICS_VALUES(Object_ShowAd, reward, inter, inner_video)
STATISTICS_VALUES(Scenes_ShowAd, unlock_pic, enter_pic, exit_color, finish_color, click_hint,
                  remove_waterMark, hint_pop, hint_finish, click_watermark, warm_boot, activity_key,
                  activity_pic, activity_objects, paint_bucket, sign_14, christmas_checkin, valentine_checkin,
                  season_flip_collectAll, season_flip_token, activity_common)
void Send_ShowAd(const std::string& picName, Action_ShowAd action, Object_ShowAd object, Scenes_ShowAd scene,
                 const std::string& videoName = {});

}  // namespace vessa::StatisticsHelper
