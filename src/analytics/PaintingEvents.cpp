#include "analytics/PaintingEvents.h"

#include <cmath>

#include "analytics/Parameters.h"

namespace vessa::StatisticsHelper {

using enum StatisticsBaseEvent;

void Send_Pic_End(int paintTime, const std::string& picNameID, bool isFinish)
{
  Send("act_pic_end",
       {{e_number, paintTime}, {e_object, picNameID}, {e_status, isFinish ? "finish" : "unfinish"}});
}

static void SendStuckPoint(const char* action, const StuckPoint& point, const JsonValue& remainRoomCount)
{
  Send("act_stuckpoint", {{e_action, action},
                          {e_object, point.picNameID},
                          {e_source, point.groupID},
                          {e_number, int(point.timeFromLastPaint * 1000)},
                          {e_cell_number, IfAny(point.cellNumber)},
                          {e_progress, std::nearbyint(point.paintProgress * 100) / 100},
                          {e_cell_count, remainRoomCount}});
}

void Send_switch_over30s(const StuckPoint& point)
{
  SendStuckPoint("switch_over30s", point, {});
}

void Send_use_hint(const StuckPoint& point)
{
  SendStuckPoint("use_hint", point, {});
}

void Send_exit_color(const StuckPoint& point, int remainRoomCount)
{
  SendStuckPoint("exit_color", point, remainRoomCount);
}

}  // namespace vessa::StatisticsHelper
