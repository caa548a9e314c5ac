#pragma once

#include <string>

#include "framework/Engine.h"

// Visits to a picture, and moments in which the player seems to be stuck there.
namespace vessa::StatisticsHelper {

void Send_Pic_End(int paintTime, const std::string& picNameID, bool isFinish);  // seconds of the visit

struct StuckPoint {
  std::string picNameID;
  int groupID = -1;              // the colour in question
  double timeFromLastPaint = 0;  // seconds
  std::string cellNumber;        // rooms that were left, with commas between
  double paintProgress = 0;
};
void Send_switch_over30s(const StuckPoint& point);
void Send_use_hint(const StuckPoint& point);
void Send_exit_color(const StuckPoint& point, int remainRoomCount);

}  // namespace vessa::StatisticsHelper
