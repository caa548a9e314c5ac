#pragma once

#include "engine/widgets/ScrollArea.h"
#include "framework/Engine.h"

namespace vessa {

class DragDirectionEvent;

// Scroll area that passes its drags to a DragDirectionEvent, which decides which area they scroll. After
// SetNormal(), the area scrolls by itself instead.
class CustomDragScollRect : public ScrollArea {
public:
  void SetDDE(DragDirectionEvent* router);
  void SetNormal() { m_isNormalScrollRect = true; }

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

private:
  bool m_isNormalScrollRect = false;
  Ref<DragDirectionEvent> m_myDragDirectionEvent;

  REFLECT_FIELDS_FROM(CustomDragScollRect, ScrollArea, m_isNormalScrollRect)
};

// Connects a horizontal and a vertical scroll area that cross each other. Each drag moves only the area that
// matches its first direction.
class DragDirectionEvent : public Component {
public:
  void Init();  // to be called when both areas are set
  void OnReceiveBeginDrag(PointerEvent& event);
  void OnReceiveDrag(PointerEvent& event);
  void OnReceiveEndDrag(PointerEvent& event);

  void OnCreated() override;

private:
  CustomDragScollRect* GetChosen() const;

  bool m_ishorizontalScrollRect = false;  // whether m_currentScrollRect is the horizontal one of the two
  Maybe<CustomDragScollRect> m_currentScrollRect, m_targetScrollRect;
  bool m_isVerticalGesture = false;

  REFLECT_FIELDS(DragDirectionEvent, m_ishorizontalScrollRect, m_currentScrollRect, m_targetScrollRect)
};

}  // namespace vessa
