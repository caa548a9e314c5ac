#include "analytics/ToolEvents.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper {

void Send_UseTool(Object_UseTool, Status_UseTool) {}
void Send_AddProp(Object_GetTool, Source_AddProp) {}
void Send_Act_SetStarterHint(int) {}
void Send_HintPopup_PaintView(Action_Hint) {}
void Send_Tab_Click(GameMainPanelType) {}
void Send_Tab_Show(GameMainPanelType) {}
void Send_Long_Press(const std::string&, Long_Press_Action) {}
void Send_Act_Events(Action_Act_Events) {}
void Send_ActEventsNotification(Action_ActEventsNotification, int) {}

}  // namespace vessa::StatisticsHelper
