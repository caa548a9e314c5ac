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

// Stands beside the open picture: measures how long the player paints it, and reports visits, and moments in
// which he seems to be stuck.
class PaintListener : public Component, public IPaintListener {
public:
  float GetStartTime() const override { return float(m_startTime); }
  // Of all visits; in each it runs from the first stroke on.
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

  // Names the rooms that remain of the colour, if there are at most so many.
  StatisticsHelper::StuckPoint GetStuckPoint(const PaintRuntimeData& data, int groupID,
                                             std::size_t maxRooms) const;
  void SendExitColor() const;

  std::string m_picNameID;
  double m_startTime = 0;  // of the visit, in real time
  double m_totalPaintTime = 0;
  bool m_isStartTotalPaintTime = false;
  int m_selectedGroupID = -1;     // until its last room is painted
  double m_lastPaintTime = 0;     // in game time, as the next
  double m_switchWindowTime = 0;  // from here on the player seems to hesitate

  REFLECT_FIELDS(PaintListener)
};

}  // namespace vessa
