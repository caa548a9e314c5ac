#pragma once

#include "engine/widgets/ScrollArea.h"
#include "framework/Engine.h"

namespace vessa {

class DragDirectionEvent;

// A scroll area that leaves its gestures to a DragDirectionEvent, which decides whose they are. Only a normal
// one scrolls by itself.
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

// Two scroll areas that cross each other: each gesture goes to the one that scrolls along it, for its whole
// length.
class DragDirectionEvent : public Component {
public:
  void Init();  // once both areas are known
  void OnReceiveBeginDrag(PointerEvent& event);
  void OnReceiveDrag(PointerEvent& event);
  void OnReceiveEndDrag(PointerEvent& event);

  void OnCreated() override;

private:
  CustomDragScollRect* GetChosen() const;

  bool m_ishorizontalScrollRect = false;  // the current one
  Maybe<CustomDragScollRect> m_currentScrollRect, m_targetScrollRect;
  bool m_isVerticalGesture = false;

  REFLECT_FIELDS(DragDirectionEvent, m_ishorizontalScrollRect, m_currentScrollRect, m_targetScrollRect)
};

}  // namespace vessa
