/*
 * Decides for each drag whether it scrolls this area, goes to the parents or waits until it is
 * long enough. The start of a drag sets the finger, m_ignore and m_maskOnBeginDrag, and the later
 * drag calls act on them.
 */
#include "ui/lists/MyScrollRect.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/input/Input.h"

namespace vessa {

void MyScrollRect::CheckSection(const PointerEvent& event)
{
  const Vec2 way = event.position - event.pressPosition;
  const float x = std::abs(way.x), y = std::abs(way.y);
  // A vertical area gives away a drag of (30, 10) but keeps one of (10, 30).
  if (OpenXIgnore)
    m_ignore = (m_vertical && x > y) || (m_horizontal && x < y);
}

bool MyScrollRect::IsFarEnough(const PointerEvent& event) const
{
  return !OpenMinDisLimit || (event.position - event.pressPosition).Length() >= MinDisLimit;
}

void MyScrollRect::SendOn(PointerEvent& event, void (MyScrollRect::*hook)(PointerEvent&))
{
  for (std::size_t i = 0; OpenAutoSendScrollEvent && i < sendList.size(); ++i) {
    if (MyScrollRect* const receiver = sendList[i].Get())
      (receiver->*hook)(event);
  }
}

bool MyScrollRect::IsForOther(const PointerEvent& event) const
{
  // A stored touch that the input no longer knows doesn't block, so a drag whose end never arrived
  // can't lock the area.
  return m_finger && *m_finger != event.touchId && Input::FindTouch(*m_finger);
}

void MyScrollRect::OnBeginDrag(PointerEvent& event)
{
  if (!m_allowPlayerTouch || IsForOther(event))
    return;
  m_finger = event.touchId;
  m_dragStartTime = Clock::GameTime();
  CheckSection(event);
  if (m_ignore) {
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnBeginDrag);
    return;
  }
  m_maskOnBeginDrag = !IsFarEnough(event);
  if (m_maskOnBeginDrag)
    return;
  onDragBegin.Raise(event);
  ScrollArea::OnBeginDrag(event);
}

void MyScrollRect::OnDrag(PointerEvent& event)
{
  if (!m_allowPlayerTouch || IsForOther(event))
    return;
  if (m_ignore) {
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnDrag);
  } else if (!m_maskOnBeginDrag || IsFarEnough(event)) {
    // The base class hasn't heard of a drag that was too short at first, so its start is made up
    // for before the first movement.
    if (std::exchange(m_maskOnBeginDrag, false))
      ScrollArea::OnBeginDrag(event);
    onDraging.Raise(event);
    ScrollArea::OnDrag(event);
  }
  SendOn(event, &MyScrollRect::OnDrag);
}

void MyScrollRect::OnEndDrag(PointerEvent& event)
{
  if (!m_allowPlayerTouch || IsForOther(event))
    return;
  m_finger.reset();
  m_dragEndTime = Clock::GameTime();
  if (m_ignore)
    PassToParent<TakesDrag>(GetObject(), event, &TakesDrag::OnEndDrag);
  else
    ScrollArea::OnEndDrag(event);
  onDragEnd.Raise(event);
  SendOn(event, &MyScrollRect::OnEndDrag);
}

void MyScrollRect::OnDisabled()
{
  m_finger.reset();
  ScrollArea::OnDisabled();
}

}  // namespace vessa
