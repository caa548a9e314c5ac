#pragma once

#include <string>

#include "analytics/Values.h"

namespace vessa {

enum class GameMainPanelType : std::int32_t;

// Hints, tokens and buckets, and the parts of the main window.
namespace StatisticsHelper {

STATISTICS_VALUES(Object_UseTool, hint, video_token, bucket)
STATISTICS_VALUES(Status_UseTool, balance, ad_ready, no_ad)
void Send_UseTool(Object_UseTool object, Status_UseTool status);

STATISTICS_VALUES(Object_GetTool, hint, video_token, paint_bucket)
enum class Source_AddProp : std::int32_t {
  hint_ad = 1,
  paint_bucket_ad,
  pop_up_ad,
  reward,
  daily_reward,
  check_in
};
REFLECT_ENUM(Source_AddProp, hint_ad, paint_bucket_ad, pop_up_ad, reward, daily_reward, check_in)
void Send_AddProp(Object_GetTool object, Source_AddProp source);
void Send_Act_SetStarterHint(int hintCount);

STATISTICS_VALUES(Action_Hint, show, click)
void Send_HintPopup_PaintView(Action_Hint action);

void Send_Tab_Click(GameMainPanelType panelType);
void Send_Tab_Show(GameMainPanelType panelType);

STATISTICS_VALUES(Long_Press_Action, show_without_like, show_with_like, like, dislike, block)
void Send_Long_Press(const std::string& picName, Long_Press_Action action);

STATISTICS_VALUES(Action_Act_Events, click, Collection, news, selected)
void Send_Act_Events(Action_Act_Events action);

STATISTICS_VALUES(Action_ActEventsNotification, click_entrance, dlg_show, click_dlg_btn, click_close)
void Send_ActEventsNotification(Action_ActEventsNotification action, int id = 0);

}  // namespace StatisticsHelper
}  // namespace vessa
