#include "ui/buttons/PlayerTouchListener.h"

#include "engine/input/Pointers.h"
#include "framework/CInput.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

void PlayerTouchListener::ClearListener()
{
  m_onDragBegin.Clear();
  m_onDraging.Clear();
  m_onDragEnd.Clear();
  m_onClick.Clear();
}

void PlayerTouchListener::OnFrame()
{
  if (!CInput::IsMouseButtonPressing()) {
    if (!std::exchange(m_haveTouch, false))
      return;
    if (std::exchange(m_beginDrag, false))
      m_onDragEnd.Call(m_recordV2, m_recordV2 - m_startV2);
    else
      m_onClick.Call(m_recordV2);
    return;
  }
  const Vec2 screenPoint(CInput::mousePosition());
  const Vec2 place(
      GameUtil::UIWorldPos_To_UICanvasLocalPos(GameUtil::TransformScreenPos_To_UIWorldPos(screenPoint)));
  if (!std::exchange(m_haveTouch, true)) {
    m_startV2 = m_recordV2 = place;
    m_pressedAt = screenPoint;
  }
  const Vec2 last = std::exchange(m_recordV2, place);
  if (m_beginDrag) {
    m_onDraging.Call(place - last, place, place - m_startV2);
  } else if ((screenPoint - m_pressedAt).Length() > dragThreshold) {
    m_beginDrag = true;
    m_onDragBegin.Call(place - m_startV2, place);
  }
}

}  // namespace vessa
