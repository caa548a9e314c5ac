#pragma once

#include <string>

#include "analytics/Values.h"

// Timed activities and events.
namespace vessa::StatisticsHelper {

STATISTICS_VALUES(Action_Easter2025_Activity, show_page, click_entrance, click_back, submit, get_egg)
STATISTICS_VALUES(Source_Easter2025_Activity, none, completed_pic, use_props, watch_ad)
void Send_Easter2025_Activity(Action_Easter2025_Activity action,
                              Source_Easter2025_Activity source = Source_Easter2025_Activity::none,
                              int eggsCount = 0, const std::string& userLevelId = {});

}  // namespace vessa::StatisticsHelper
