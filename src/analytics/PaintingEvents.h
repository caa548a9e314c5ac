#pragma once

#include <string>

#include "framework/Engine.h"

// Analytics events of the painting screen, about visits and about situations in which the player seems to be
// stuck
namespace vessa::StatisticsHelper {

// paintTime: length of the visit in seconds
void Send_Pic_End(int paintTime, const std::string& picNameID, bool isFinish);

// A situation in which the player seems to be stuck at a colour.
struct StuckPoint {
  std::string picNameID;
  int groupID = -1;              // number of the colour
  double timeFromLastPaint = 0;  // seconds
  // IDs of the unpainted rooms, separated by commas; empty if there are too many to list
  std::string cellNumber;
  double paintProgress = 0;
};
void Send_switch_over30s(const StuckPoint& point);
void Send_use_hint(const StuckPoint& point);
void Send_exit_color(const StuckPoint& point, int remainRoomCount);

}  // namespace vessa::StatisticsHelper
