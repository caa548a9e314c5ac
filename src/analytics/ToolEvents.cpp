#include "analytics/ToolEvents.h"

#include <unordered_map>

#include "analytics/Parameters.h"
#include "data/DataHelper.h"
#include "engine/base/PerRun.h"
#include "framework/events/Screens.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

// Returns how many of a tool the player has. Tools have the same numbers as in PropType.
template <class Tool>
static JsonValue GetCount(Tool tool)
{
  static_assert(int(Object_UseTool::bucket) == int(PropType::Bucket));
  static_assert(int(Object_GetTool::paint_bucket) == int(PropType::Bucket));
  return IfNotNegative(DataHelper::GetPropCount(PropType(tool)));
}

void Send_UseTool(Object_UseTool object, Status_UseTool status)
{
  Send("act_use_tool", {{e_object, Name(object)}, {e_status, Name(status)}, {e_number, GetCount(object)}});
}

void Send_AddProp(Object_GetTool object, Source_AddProp source)
{
  Send("act_get_tool", {{e_object, Name(object)}, {e_source, Name(source)}, {e_number, GetCount(object)}});
}

void Send_Act_SetStarterHint(int hintCount)
{
  Send("act_setstarterhint", {{e_number, hintCount}});
}

void Send_HintPopup_PaintView(Action_Hint action)
{
  Send("v_2hint_popup", {{e_action, Name(action)}});
}

void Send_HintPopup_FinishView(Action_Hint action)
{
  Send("v_2hint_button", {{e_action, Name(action)}});
}

void Send_Tab(Action_Act_Tab action)
{
  Send("act_tab", {{e_action, Name(action)}});
}

static void SendTab(GameMainPanelType panelType, Action_Act_Tab ofFirst)
{
  using enum Action_Act_Tab;
  static_assert(int(my_painting) - int(gallery) == int(GameMainPanelType::Mine));
  static_assert(int(show_my_painting) - int(show_gallery) == int(GameMainPanelType::Mine));
  if (panelType >= GameMainPanelType::Gallery && panelType <= GameMainPanelType::Mine)
    Send_Tab(Action_Act_Tab(int(ofFirst) + int(panelType)));
}

void Send_Tab_Click(GameMainPanelType panelType)
{
  SendTab(panelType, Action_Act_Tab::gallery);
}

void Send_Tab_Show(GameMainPanelType panelType)
{
  SendTab(panelType, Action_Act_Tab::show_gallery);
}

void Send_MainView_TopBannerEvent(Action_MainView_TopBanner action, const std::string& bannerId)
{
  // actions already sent for each banner, as bits
  static PerRun<std::unordered_map<std::string, int>> bannerStatus;
  if (bannerId.empty())
    return;
  int& sent = (*bannerStatus)[bannerId];
  if ((sent & int(action)) == int(action))
    return;
  sent |= int(action);
  Send("v_banner", {{e_action, Name(action)}, {e_object, bannerId}});
}

void Send_Long_Press(const std::string&, Long_Press_Action action)
{
  Send("v_long_press", {{e_action, Name(action)}});
}

void Send_Act_Achievement(const std::string& type, int finishCount)
{
  Send("act_get_achievement",
       {{e_action, "get_achievement"}, {e_type, "achievement_" + type + "_" + std::to_string(finishCount)}});
}

void Send_V_Achievement(Action_V_Achievement action, const std::string& typeStr)
{
  Send("v_achievement", {{e_action, Name(action)}, {e_type, IfAny(typeStr)}});
}

void Send_Act_Events(Action_Act_Events action)
{
  Send("act_events", {{e_action, Name(action)}});
}

void Send_ActEventsNotification(Action_ActEventsNotification action, int id)
{
  Send("act_events_notification", {{e_action, Name(action)}, {e_object, If(id > 0, id)}});
}

void Send_calendar(Action_Calendar_funnel action, const std::string& picId)
{
  Send("act_calendar_funnel", {{e_action, Name(action)}, {e_object, IfAny(picId)}});
}

void Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel action)
{
  Send("act_daily_reward_funnel", {{e_action, Name(action)}});
}

}  // namespace vessa::StatisticsHelper
