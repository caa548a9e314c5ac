#pragma once

#include <string>

#include "analytics/PaintingEvents.h"
#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "paint/PictureSide.h"

namespace vessa {

class PaintController;
class PaintRuntimeData;
struct ExitPaintArgs;
struct PaintHintArgs;
struct PaintInitFinishArgs;
struct PaintRoomArgs;
struct SelectedRoomGroupArgs;

// Component of the painting screen that measures painting time. It reports when a picture is closed, and
// situations in which the player seems to be stuck.
class PaintListener : public Component, public IPaintListener {
public:
  float GetStartTime() const override { return float(m_startTime); }
  // Returns the seconds spent on this picture in all visits. In each visit, the time runs from the first
  // painted room (area of the picture) on.
  float GetTotalPaintTime() const override { return float(m_totalPaintTime); }

  void OnCreated() override;
  void OnFrame() override;

private:
  PaintController& GetController() const;
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnSelectedRoomGroup(const SelectedRoomGroupArgs& args);
  void OnPaintHint(const PaintHintArgs& args);
  void OnExitPaint(const ExitPaintArgs& args);

  // Describes the situation of a player who seems to be stuck. Lists the unpainted rooms of the colour if
  // there are at most maxRooms.
  StatisticsHelper::StuckPoint GetStuckPoint(const PaintRuntimeData& data, int groupID,
                                             std::size_t maxRooms) const;
  void SendExitColor() const;

  std::string m_picNameID;
  double m_startTime = 0;  // Clock::RealTime() when the picture was opened
  double m_totalPaintTime = 0;
  bool m_isStartTotalPaintTime = false;
  // number of the selected colour; -1: none is selected, or its last room was painted
  int m_selectedGroupID = -1;
  // game time when the last room was painted, or when the picture was opened
  double m_lastPaintTime = 0;
  // Game time when the picture was opened, a room was painted, or a change of the colour was reported,
  // whichever was last. The next change of the colour is reported only if 30 seconds have passed since then.
  double m_switchWindowTime = 0;

  REFLECT_FIELDS(PaintListener)
};

}  // namespace vessa
