#include "analytics/DialogEvents.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper {

void Send_SettingEvent(Action_Setting, Object_Setting) {}
void Send_PrivacyPolicyTipView(Action_PrivacyPolicyTipView) {}
void Send_Dlg_Rate(Action_Dlg_Rate, int) {}
void Send_Dlg_Notification_Guide(Action_Dlg_Notification_Guide, Source_Dlg_Notification_Guide) {}
void Send_LinkToFacebook(Scenes_LinkToFacebook, const std::string&) {}
void Send_NewUserGuide(const std::string&) {}
void Send_V_Save_Failed(Action_V_Save_Failed) {}
void Send_Act_DataRecovery(Action_DataRecovery, int, int, int) {}

}  // namespace vessa::StatisticsHelper
