#include "analytics/DialogEvents.h"

#include "analytics/Parameters.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

void Send_SettingEvent(Action_Setting action, Object_Setting object)
{
  Send_SettingEvent(action, object == Object_Setting::none ? "" : Name(object));
}

void Send_SettingEvent(Action_Setting action, const std::string& object)
{
  Send("d_setting", {{e_action, Name(action)}, {e_object, IfAny(object)}});
}

void Send_PrivacyPolicyTipView(Action_PrivacyPolicyTipView action)
{
  Send("v_privacy", {{e_action, Name(action)}});
}

void Send_Dlg_Rate(Action_Dlg_Rate action, int rate)
{
  Send("dlg_rate",
       {{e_action, Name(action)}, {e_number, If(action == Action_Dlg_Rate::confirm, std::to_string(rate))}});
}

void Send_Dlg_Notification_Guide(Action_Dlg_Notification_Guide action, Source_Dlg_Notification_Guide source)
{
  Send("dlg_notification_guide", {{e_action, Name(action)}, {e_source, Name(source)}});
}

void Send_Hide_Colored_Lead(Action_HideColore_Lead action)
{
  Send("dlg_hide_colored_lead", {{e_action, Name(action)}});
}

void Send_Contact_Us(Action_Contact_Us action)
{
  Send("act_contact_us", {{e_action, Name(action)}});
}

void Send_Act_FAQ(Action_FAQ action, int id)
{
  Send("act_faq", {{e_action, Name(action)}, {e_scenes, If(action == Action_FAQ::question, id)}});
}

void Send_ClaimBonus(Action_ClaimBonus action)
{
  Send("act_claim_bonus", {{e_action, Name(action)}});
}

void Send_LinkToFacebook(Scenes_LinkToFacebook scene, const std::string& linkUrl)
{
  Send("act_link_out", {{e_action, "facebook"}, {e_scenes, Name(scene)}, {e_object, IfAny(linkUrl)}});
}

void Send_DeepLinkReward(const std::string& eventId, Action_DeepLinkReward action)
{
  Send("act_deeplink_reward", {{e_action, Name(action)}, {e_object, eventId}});
}

void Send_NewUserGuide(const std::string& action)
{
  Send("act_newuser_guide", {{e_action, action}});
}

void Send_NewUserSurvey(Action_NewUser_Survey action)
{
  Send("v_newuser_survey", {{e_action, Name(action)}});
}

void Send_Act_Sampling_Survey(Type_Act_Sampling_Survey type, std::span<const Resut_Act_Sampling_Survey> resut,
                              const std::string& customStr, int num, const std::string& picName)
{
  JsonValue::List results;
  for (const Resut_Act_Sampling_Survey one : resut)
    results.push_back(Name(one));
  if (!customStr.empty())
    results.push_back(customStr);
  Send("act_sampling_survey", {{e_type, Name(type)},
                               {e_number, num},
                               {e_result, If(!results.empty(), results)},
                               {e_object, IfAny(picName)}});
}

void Send_V_Save_Failed(Action_V_Save_Failed action)
{
  Send("v_save_failed", {{e_action, Name(action)}});
}

void Send_Act_DataRecovery(Action_DataRecovery action, int totalPicCount, int finishPicCount, int costSec)
{
  Send("act_data_recovery", {{e_action, Name(action)},
                             {e_number, totalPicCount},
                             {e_count, finishPicCount},
                             {e_status, std::to_string(costSec)}});
}

}  // namespace vessa::StatisticsHelper
