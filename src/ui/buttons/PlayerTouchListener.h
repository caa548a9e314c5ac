#pragma once

#include "framework/SceneSingleton.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Reports the player's touches anywhere on the screen. Positions are in the local space of the UI's root
// canvas. A touch becomes a drag once it has moved by more than dragThreshold.
class PlayerTouchListener : public SceneSingleton<PlayerTouchListener> {
public:
  CallbackSlot<Vec2, Vec2> m_onDragBegin;  // parameters: movement since the press, position
  // parameters: movement since the last frame, position, movement since the press
  CallbackSlot<Vec2, Vec2, Vec2> m_onDraging;
  CallbackSlot<Vec2, Vec2> m_onDragEnd;  // parameters: position, movement since the press
  CallbackSlot<Vec2> m_onClick;

  void ClearListener();

  void OnInit() override {}
  void OnFrame() override;

private:
  Vec2 m_startV2, m_recordV2;
  Vec2 m_pressedAt;  // position of the press, in screen pixels
  bool m_haveTouch = false;
  bool m_beginDrag = false;

  REFLECT_FIELDS(PlayerTouchListener)
};

}  // namespace vessa
