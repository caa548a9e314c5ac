#pragma once

#include <span>
#include <string>

#include "analytics/Values.h"

// Analytics events of settings, dialogs, help and guides
namespace vessa::StatisticsHelper {

STATISTICS_VALUES(Action_Setting, show, click_close, turn_on, turn_off, click_contact_us, click_terms,
                  click_privacy, click_highlight, click_sync, click_clear, click_notification, click_ump)
STATISTICS_VALUES(Object_Setting, none, remove_waterMark, auto_switch, show_colored, vibration,
                  fill_animation, sound, music, dark_mode)
void Send_SettingEvent(Action_Setting action, Object_Setting object = Object_Setting::none);
void Send_SettingEvent(Action_Setting action, const std::string& object);

STATISTICS_VALUES(Action_PrivacyPolicyTipView, show, click_accept, click_terms, clikc_privacy)
void Send_PrivacyPolicyTipView(Action_PrivacyPolicyTipView action);

STATISTICS_VALUES(Action_Dlg_Rate, show, close, next_time, confirm)
// rate: number of stars, only for Action_Dlg_Rate::confirm
void Send_Dlg_Rate(Action_Dlg_Rate action, int rate = 0);

STATISTICS_VALUES(Action_Dlg_Notification_Guide, show, click_go_to_settings, cancel)
enum class Source_Dlg_Notification_Guide : std::int32_t { auto_, daily, settings };
inline std::span<const Enumerator> EnumeratorsOf(std::type_identity<Source_Dlg_Notification_Guide>)
{
  static constexpr Enumerator values[] = {{"auto", 0}, {"daily", 1}, {"settings", 2}};
  return values;
}
void Send_Dlg_Notification_Guide(Action_Dlg_Notification_Guide action, Source_Dlg_Notification_Guide source);

STATISTICS_VALUES(Action_HideColore_Lead, show, close, click_hide_now, click_not_now)
void Send_Hide_Colored_Lead(Action_HideColore_Lead action);

STATISTICS_VALUES(Action_Contact_Us, show, send, send_failed, send_success)
void Send_Contact_Us(Action_Contact_Us action);

STATISTICS_VALUES(Action_FAQ, clk_set_Contact_us, contact_us, question)
void Send_Act_FAQ(Action_FAQ action, int id = 0);  // id: number of the question

STATISTICS_VALUES(Action_ClaimBonus, try_claim, claim_success, claimed)
void Send_ClaimBonus(Action_ClaimBonus action);

STATISTICS_VALUES(Scenes_LinkToFacebook, banner, bonus_guide, news)
void Send_LinkToFacebook(Scenes_LinkToFacebook scene, const std::string& linkUrl);

STATISTICS_VALUES(Action_DeepLinkReward, try_claim, claim_success)
void Send_DeepLinkReward(const std::string& eventId, Action_DeepLinkReward action);

void Send_NewUserGuide(const std::string& action);

STATISTICS_VALUES(Action_NewUser_Survey, show, click_yes, click_no)
void Send_NewUserSurvey(Action_NewUser_Survey action);

STATISTICS_VALUES(Type_Act_Sampling_Survey, play_days_1, retention_days_over_7)
STATISTICS_VALUES(Resut_Act_Sampling_Survey, bad_linear, bad_color, bad_experience, small_area, crash,
                  nothing_special, good_linear, good_color, good_experience)
void Send_Act_Sampling_Survey(Type_Act_Sampling_Survey type, std::span<const Resut_Act_Sampling_Survey> resut,
                              const std::string& customStr, int num, const std::string& picName = {});

STATISTICS_VALUES(Action_V_Save_Failed, show, close, cleanUpNow)
void Send_V_Save_Failed(Action_V_Save_Failed action);

STATISTICS_VALUES(Action_DataRecovery, contact_us, confirmed, done, close)
void Send_Act_DataRecovery(Action_DataRecovery action, int totalPicCount = 0, int finishPicCount = 0,
                           int costSec = 0);

}  // namespace vessa::StatisticsHelper
