#pragma once

#include "framework/SceneSingleton.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// What the player's finger does anywhere on the screen, in the space of the UI's root. A touch becomes a drag
// as late as it does everywhere else in the game.
class PlayerTouchListener : public SceneSingleton<PlayerTouchListener> {
public:
  CallbackSlot<Vec2, Vec2> m_onDragBegin;      // the way so far, the place
  CallbackSlot<Vec2, Vec2, Vec2> m_onDraging;  // the way since the last frame, the place, the whole way
  CallbackSlot<Vec2, Vec2> m_onDragEnd;        // the place, the whole way
  CallbackSlot<Vec2> m_onClick;

  void ClearListener();

  void OnInit() override {}
  void OnFrame() override;

private:
  Vec2 m_startV2, m_recordV2;
  Vec2 m_pressedAt;  // in pixels
  bool m_haveTouch = false;
  bool m_beginDrag = false;

  REFLECT_FIELDS(PlayerTouchListener)
};

}  // namespace vessa
