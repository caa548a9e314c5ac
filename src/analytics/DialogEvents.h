#pragma once

#include <string>

#include "analytics/Values.h"

// Settings, dialogs and guides.
namespace vessa::StatisticsHelper {

STATISTICS_VALUES(Action_Setting, show, click_close, turn_on, turn_off, click_contact_us, click_terms,
                  click_privacy, click_highlight, click_sync, click_clear, click_notification, click_ump)
STATISTICS_VALUES(Object_Setting, none, remove_waterMark, auto_switch, show_colored, vibration,
                  fill_animation, sound, music, dark_mode)
void Send_SettingEvent(Action_Setting action, Object_Setting object = Object_Setting::none);

STATISTICS_VALUES(Action_PrivacyPolicyTipView, show, click_accept, click_terms, clikc_privacy)
void Send_PrivacyPolicyTipView(Action_PrivacyPolicyTipView action);

STATISTICS_VALUES(Action_Dlg_Rate, show, close, next_time, confirm)
void Send_Dlg_Rate(Action_Dlg_Rate action, int rate = 0);

STATISTICS_VALUES(Action_Dlg_Notification_Guide, show, click_go_to_settings, cancel)
enum class Source_Dlg_Notification_Guide : std::int32_t {
  auto_,  // goes out as "auto"
  daily,
  settings
};
void Send_Dlg_Notification_Guide(Action_Dlg_Notification_Guide action, Source_Dlg_Notification_Guide source);

STATISTICS_VALUES(Scenes_LinkToFacebook, banner, bonus_guide, news)
void Send_LinkToFacebook(Scenes_LinkToFacebook scene, const std::string& linkUrl);

void Send_NewUserGuide(const std::string& action);

STATISTICS_VALUES(Action_V_Save_Failed, show, close, cleanUpNow)
void Send_V_Save_Failed(Action_V_Save_Failed action);

STATISTICS_VALUES(Action_DataRecovery, contact_us, confirmed, done, close)
void Send_Act_DataRecovery(Action_DataRecovery action, int totalPicCount = 0, int finishPicCount = 0,
                           int costSec = 0);

}  // namespace vessa::StatisticsHelper
