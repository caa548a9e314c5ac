#pragma once

#include <string>

#include "analytics/Values.h"
#include "framework/events/Screens.h"

namespace vessa {

enum class GameMainPanelType : std::int32_t;

// Analytics events of hints, tokens and buckets, and of the main window
namespace StatisticsHelper {

// Analytics events of using and receiving hints, tokens and buckets. Send_UseTool() and Send_AddProp() also
// report how many the player has left.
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
void Send_HintPopup_FinishView(Action_Hint action);

STATISTICS_VALUES(Action_Act_Tab, gallery, daily, news, my_painting, show_gallery, show_daily, show_news,
                  show_my_painting)
void Send_Tab(Action_Act_Tab action);
void Send_Tab_Click(GameMainPanelType panelType);
void Send_Tab_Show(GameMainPanelType panelType);

// The values are bits, so that one number can hold all actions that were already sent.
enum class Action_MainView_TopBanner : std::int32_t { bannershow = 2, bannerclick = 4 };
REFLECT_ENUM(Action_MainView_TopBanner, bannershow, bannerclick)
// Sends each action only once for each banner until the game is closed.
void Send_MainView_TopBannerEvent(Action_MainView_TopBanner action, const std::string& bannerId);

STATISTICS_VALUES(Long_Press_Action, show_without_like, show_with_like, like, dislike, block)
void Send_Long_Press(const std::string& picName, Long_Press_Action action);

void Send_Act_Achievement(const std::string& type, int finishCount);
STATISTICS_VALUES(Action_V_Achievement, show, click_share, click_reward, click_color)
void Send_V_Achievement(Action_V_Achievement action, const std::string& typeStr = {});

STATISTICS_VALUES(Action_Act_Events, click, Collection, news, selected)
void Send_Act_Events(Action_Act_Events action);

STATISTICS_VALUES(Action_ActEventsNotification, click_entrance, dlg_show, click_dlg_btn, click_close)
void Send_ActEventsNotification(Action_ActEventsNotification action, int id = 0);

STATISTICS_VALUES(Action_Calendar_funnel, click, show, click_date, show_image, click_image, close)
void Send_calendar(Action_Calendar_funnel action, const std::string& picId = {});

STATISTICS_VALUES(Action_ActDailyRewardFunnel, show, click, click_reward, show_window, finish, reward)
void Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel action);

}  // namespace StatisticsHelper
}  // namespace vessa
