#include "ui/buttons/DragDirectionEvent.h"

#include <cmath>

namespace vessa {

void CustomDragScollRect::SetDDE(DragDirectionEvent* router)
{
  m_myDragDirectionEvent = router;
}

void CustomDragScollRect::OnBeginDrag(PointerEvent& event)
{
  if (m_isNormalScrollRect)
    ScrollArea::OnBeginDrag(event);
  else if (m_myDragDirectionEvent)
    m_myDragDirectionEvent->OnReceiveBeginDrag(event);
}

void CustomDragScollRect::OnDrag(PointerEvent& event)
{
  if (m_isNormalScrollRect)
    ScrollArea::OnDrag(event);
  else if (m_myDragDirectionEvent)
    m_myDragDirectionEvent->OnReceiveDrag(event);
}

void CustomDragScollRect::OnEndDrag(PointerEvent& event)
{
  if (m_isNormalScrollRect)
    ScrollArea::OnEndDrag(event);
  else if (m_myDragDirectionEvent)
    m_myDragDirectionEvent->OnReceiveEndDrag(event);
}

void DragDirectionEvent::OnCreated()
{
  if (!m_currentScrollRect)
    m_currentScrollRect = GetObject().Get<CustomDragScollRect>();
}

void DragDirectionEvent::Init()
{
  for (CustomDragScollRect* area : {m_currentScrollRect.Get(), m_targetScrollRect.Get()}) {
    if (area)
      area->SetDDE(this);
  }
}

CustomDragScollRect* DragDirectionEvent::GetChosen() const
{
  return m_isVerticalGesture != m_ishorizontalScrollRect ? m_currentScrollRect.Get()
                                                         : m_targetScrollRect.Get();
}

void DragDirectionEvent::OnReceiveBeginDrag(PointerEvent& event)
{
  m_isVerticalGesture = std::abs(event.delta.y) > std::abs(event.delta.x);
  if (CustomDragScollRect* const chosen = GetChosen())
    chosen->ScrollArea::OnBeginDrag(event);
}

void DragDirectionEvent::OnReceiveDrag(PointerEvent& event)
{
  if (CustomDragScollRect* const chosen = GetChosen())
    chosen->ScrollArea::OnDrag(event);
}

void DragDirectionEvent::OnReceiveEndDrag(PointerEvent& event)
{
  if (CustomDragScollRect* const chosen = GetChosen())
    chosen->ScrollArea::OnEndDrag(event);
}

}  // namespace vessa
