#pragma once

#include <string>

#include "framework/SceneSingleton.h"
#include "framework/events/Painting.h"

namespace vessa {

struct ClickColorBlockArgs;
struct PaintRoomArgs;

// Detects that a player is stuck and raises the event for an offer of hints, if a video is ready. The waiting
// time restarts whenever he paints a room, chooses another colour or uses a hint.
class PopRewardChecker : public SceneSingleton<PopRewardChecker> {
public:
  void StartCheck();
  void StopCheck();
  void RecordUseStatus(bool isUse);  // stores whether the player accepted the last offer of hints

private:
  void OnInit() override;
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnClickColorBlock(const ClickColorBlockArgs& args);
  void OnStep();

  bool m_isPainting = false;
  std::string m_data;  // the last ten offers, newest last: "1" was taken, "0" was not
  Routine m_wait;

  REFLECT_FIELDS(PopRewardChecker)
};

}  // namespace vessa
